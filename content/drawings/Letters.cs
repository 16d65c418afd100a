using System.Buffers.Binary;
using System.IO.Compression;
using ContentPack.Building;
using SkiaSharp;

namespace ContentPack.Drawings;

/// <summary>
/// Letters of a package. It has them packed for browsers (WOFF), which only Linux reads elsewhere; unpacked, every system does.
/// </summary>
public static class Letters
{
    private const uint Packed = 0x774F4646; // "wOFF"
    private const int PackedHead = 44;
    private const int PackedEntry = 20;
    private const int Head = 12;
    private const int Entry = 16;

    /// <param name="font">Such as "andika".</param>
    /// <param name="group">Such as "latin": each group of letters has a file of its own.</param>
    public static string FileOf(NodePackages packages, string font, string group) =>
        packages.FileOf($"@fontsource/{font}", $"files/{font}-{group}-700-normal.woff");

    public static Product Unpacked(string path, string source) =>
        Product.Copy(path, source) with { Make = () => Unpack(File.ReadAllBytes(source)), Code = Scripts.Of(typeof(Letters)) };

    public static SKTypeface Read(NodePackages packages, string font, string group)
    {
        using var data = SKData.CreateCopy(Unpack(File.ReadAllBytes(FileOf(packages, font, group))));
        return SKTypeface.FromData(data) ?? throw new SourceException($"@fontsource/{font}", group, "the letters can't be read");
    }

    /// <summary>The tables of the font, one after another, each found by its entry at the beginning.</summary>
    public static byte[] Unpack(ReadOnlySpan<byte> woff)
    {
        if (woff.Length < PackedHead || Number(woff) != Packed)
        {
            throw new InvalidDataException("These are no packed letters.");
        }

        var count = BinaryPrimitives.ReadUInt16BigEndian(woff[12..]);
        using var font = new MemoryStream();
        font.SetLength(Head + (count * Entry));
        var directory = new byte[Head + (count * Entry)];
        woff.Slice(4, 4).CopyTo(directory); // What kind of outlines it has.

        // For readers that look for a table by halving: the largest power of two, how often it halves, and the rest.
        var halvings = (ushort)Math.Log2(count);
        ushort[] search = [count, (ushort)(Entry << halvings), halvings, (ushort)((count * Entry) - (Entry << halvings))];
        for (var i = 0; i < search.Length; i++)
        {
            BinaryPrimitives.WriteUInt16BigEndian(directory.AsSpan(4 + (2 * i)), search[i]);
        }

        font.Position = directory.Length;
        for (var i = 0; i < count; i++)
        {
            var packed = woff.Slice(PackedHead + (i * PackedEntry), PackedEntry);
            var (offset, packedSize, size) = ((int)Number(packed[4..]), (int)Number(packed[8..]), (int)Number(packed[12..]));
            var entry = directory.AsSpan(Head + (i * Entry), Entry);
            packed[..4].CopyTo(entry); // Its name.
            packed[16..].CopyTo(entry[4..]); // Its checksum.
            BinaryPrimitives.WriteUInt32BigEndian(entry[8..], (uint)font.Position);
            BinaryPrimitives.WriteUInt32BigEndian(entry[12..], (uint)size);
            font.Write(TableOf(woff.Slice(offset, packedSize), size));
            font.SetLength((font.Length + 3) / 4 * 4);
            font.Position = font.Length;
        }

        font.Position = 0;
        font.Write(directory);
        return font.ToArray();
    }

    private static byte[] TableOf(ReadOnlySpan<byte> packed, int size)
    {
        if (packed.Length == size)
        {
            return packed.ToArray(); // Packing would not have made it smaller.
        }

        var table = new byte[size];
        using var unpacked = new ZLibStream(new MemoryStream(packed.ToArray()), CompressionMode.Decompress);
        unpacked.ReadExactly(table);
        return table;
    }

    private static uint Number(ReadOnlySpan<byte> bytes) => BinaryPrimitives.ReadUInt32BigEndian(bytes);
}
