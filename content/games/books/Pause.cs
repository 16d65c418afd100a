using System.Buffers.Binary;
using System.Text;
using Zerin.Engine;

namespace ContentPack.Games.Books;

/// <summary>
/// Silence before a recording. It consists of small packets, each with a moment of sound: silent ones are put before them, and they
/// stay as they are. To pack the sound anew would take long and lose some of it.
/// </summary>
internal static class Pause
{
    // A page of an Ogg file tells how many samples there were up to its end, its number, a checksum, and how long its packets are.
    private const int PositionAt = 6;
    private const int NumberAt = 18;
    private const int ChecksumAt = 22;
    private const int CountAt = 26;
    private const int MostPackets = 255;

    // The first page tells how many samples there are in a second, and in the smallest packet.
    private const int RateAt = 40;
    private const int SizesAt = 56;

    /// <param name="ogg">The recording, whose other remarks are left out.</param>
    /// <param name="seconds">As exact as 3 ms.</param>
    /// <param name="remarks">Such as "title=The end."</param>
    public static byte[] Before(ReadOnlySpan<byte> ogg, double seconds, params IReadOnlyList<string> remarks)
    {
        var pages = Split(ogg);
        // Each fades into the next one, so it counts for half of its length.
        var length = 1 << (pages[0][SizesAt] & 15) >> 1;
        var count = (int)Math.Round(seconds * BinaryPrimitives.ReadInt32LittleEndian(pages[0].AsSpan(RateAt)) / length);
        var heads = pages.Skip(1).TakeWhile(static page => PositionOf(page) == 0).ToArray();
        var tables = heads.SelectMany(static page => page[(CountAt + 1 + page[CountAt])..]).ToArray();

        var made = new List<byte[]> { pages[0], NewPage([Write(remarks), tables[tables.AsSpan().IndexOf("\u0005vorbis"u8)..]]) };
        for (var done = 0; done < count; done += MostPackets)
        {
            var packets = Math.Min(MostPackets, count - done);
            made.Add(Move(NewPage([.. Enumerable.Repeat(new byte[1], packets)]), (done + packets - 1) * length)); // Nothing fades into the very first.
        }

        made.AddRange(pages.Skip(1 + heads.Length).Select(page => Move(page, count * length)));
        foreach (var (number, page) in made.Index())
        {
            BinaryPrimitives.WriteInt32LittleEndian(page.AsSpan(NumberAt), number);
            BinaryPrimitives.WriteUInt32LittleEndian(page.AsSpan(ChecksumAt), WholeFile.ChecksumOf(page));
        }

        return [.. made.SelectMany(static page => page)];

        byte[] NewPage(IReadOnlyCollection<byte[]> packets)
        {
            byte[] lengths = [.. packets.SelectMany(static packet => WriteLength(packet.Length))];
            return [.. heads[0][..CountAt], checked((byte)lengths.Length), .. lengths, .. packets.SelectMany(static packet => packet)];
        }
    }

    private static List<byte[]> Split(ReadOnlySpan<byte> ogg)
    {
        var pages = new List<byte[]>();
        while (!ogg.IsEmpty)
        {
            var length = CountAt + 1 + ogg[CountAt];
            foreach (var packet in ogg[(CountAt + 1)..length])
            {
                length += packet;
            }

            pages.Add(ogg[..length].ToArray());
            ogg = ogg[length..];
        }

        return pages;
    }

    private static long PositionOf(byte[] page) => BinaryPrimitives.ReadInt64LittleEndian(page.AsSpan(PositionAt));

    private static byte[] Move(byte[] page, int samples)
    {
        BinaryPrimitives.WriteInt64LittleEndian(page.AsSpan(PositionAt), PositionOf(page) + samples);
        return page;
    }

    /// <summary>600 stands there as 255, 255, 90.</summary>
    private static IEnumerable<byte> WriteLength(int length) =>
        Enumerable.Repeat(byte.MaxValue, length / byte.MaxValue).Append((byte)(length % byte.MaxValue));

    private static byte[] Write(IReadOnlyList<string> remarks)
    {
        using var packet = new MemoryStream();
        using var writer = new BinaryWriter(packet);
        writer.Write("\u0003vorbis"u8);
        writer.Write(0); // Nobody's name.
        writer.Write(remarks.Count);
        foreach (var remark in remarks.Select(Encoding.UTF8.GetBytes))
        {
            writer.Write(remark.Length);
            writer.Write(remark);
        }

        writer.Write(true);
        return packet.ToArray();
    }
}
