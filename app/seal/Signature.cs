using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Kivo.Seal;

/// <summary>
/// The signature at the end of a Mac's program. The build has made one for the program alone; this one takes its place and also
/// answers for the bundle around it. Its numbers have their highest byte first, those of the program the lowest.
/// </summary>
internal static class Signature
{
    private const uint MachO = 0xfeedfacf;
    private const uint SegmentCommand = 0x19;
    private const uint SignatureCommand = 0x1d;
    private const int FirstCommand = 32;

    private const int PageBits = 12;
    private const int MemoryPage = 0x4000;
    private const int HashSize = 32;
    private const byte Sha256 = 2;
    private const uint Version = 0x20400;
    private const uint WithoutName = 2;
    private const int DirectoryHead = 88;

    // Of the list of requirements, which is empty, and of the place for a person's signature, which is, too.
    private static readonly byte[] Requirements = [.. Bytes(0xfade0c01), .. Bytes(12), .. Bytes(0)];
    private static readonly byte[] NoName = [.. Bytes(0xfade0b01), .. Bytes(8)];

    public static void Write(string program, string identifier, byte[] info, byte[] list)
    {
        var file = File.ReadAllBytes(program);
        if (ReadNumber(file, 0) != MachO)
        {
            throw new InvalidDataException($"{program} is no program for Macs.");
        }

        var signature = FindCommand(file, SignatureCommand) ?? throw new InvalidDataException($"{program} has no place for a signature.");
        var text = FindCommand(file, SegmentCommand, "__TEXT") ?? throw new InvalidDataException($"{program} has no code.");
        var end = FindCommand(file, SegmentCommand, "__LINKEDIT") ?? throw new InvalidDataException($"{program} has no last part.");
        var start = (int)ReadNumber(file, signature + 8);
        var size = Make(file.AsSpan(0, start), identifier, info, list, text: file.AsSpan(text)).Length;

        // The program names the size of its signature, which signs that, too.
        BinaryPrimitives.WriteUInt32LittleEndian(file.AsSpan(signature + 12), (uint)size);
        var length = start + size - BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(end + 40));
        BinaryPrimitives.WriteInt64LittleEndian(file.AsSpan(end + 32), (length + MemoryPage - 1) / MemoryPage * MemoryPage);
        BinaryPrimitives.WriteInt64LittleEndian(file.AsSpan(end + 48), length);

        // Written into the same file, which keeps the right to be run.
        File.WriteAllBytes(program, [.. file.AsSpan(0, start), .. Make(file.AsSpan(0, start), identifier, info, list, text: file.AsSpan(text))]);
    }

    private static byte[] Make(ReadOnlySpan<byte> code, string identifier, byte[] info, byte[] list, ReadOnlySpan<byte> text)
    {
        byte[] name = [.. Encoding.UTF8.GetBytes(identifier), 0];

        // Those of the bundle are counted backwards: the list of files, the requirements, Info.plist.
        var hashes = new List<byte>([.. SHA256.HashData(list), .. SHA256.HashData(Requirements), .. SHA256.HashData(info)]);
        var special = hashes.Count / HashSize;
        for (var page = 0; page < code.Length; page += 1 << PageBits)
        {
            hashes.AddRange(SHA256.HashData(code.Slice(page, Math.Min(1 << PageBits, code.Length - page))));
        }

        var firstHash = DirectoryHead + name.Length + (special * HashSize);
        byte[] directory =
        [
            .. Bytes(0xfade0c02), .. Bytes(DirectoryHead + name.Length + hashes.Count), .. Bytes(Version), .. Bytes(WithoutName),
            .. Bytes(firstHash), .. Bytes(DirectoryHead), .. Bytes(special), .. Bytes((hashes.Count / HashSize) - special), .. Bytes(code.Length),
            HashSize, Sha256, 0, PageBits, .. Bytes(0),
            .. Bytes(0), .. Bytes(0), .. Bytes(0), .. LongBytes(0), // What is signed in pieces, by a team, or longer than 4 GB.
            .. LongBytes(BinaryPrimitives.ReadInt64LittleEndian(text[40..])), .. LongBytes(BinaryPrimitives.ReadInt64LittleEndian(text[48..])), .. LongBytes(1),
            .. name, .. hashes,
        ];

        (int Kind, byte[] Part)[] parts = [(0, directory), (2, Requirements), (0x10000, NoName)];
        var place = 12 + (8 * parts.Length);
        var (index, all) = (new List<byte>(), new List<byte>());
        foreach (var (kind, part) in parts)
        {
            index.AddRange([.. Bytes(kind), .. Bytes(place + all.Count)]);
            all.AddRange(part);
        }

        return [.. Bytes(0xfade0cc0), .. Bytes(place + all.Count), .. Bytes(parts.Length), .. index, .. all];
    }

    private static int? FindCommand(byte[] file, uint kind, string segment = "")
    {
        var place = FirstCommand;
        for (var left = ReadNumber(file, 16); left > 0; left--)
        {
            if (ReadNumber(file, place) == kind && (segment.Length == 0 || Encoding.ASCII.GetString(file, place + 8, 16).TrimEnd('\0') == segment))
            {
                return place;
            }

            place += (int)ReadNumber(file, place + 4);
        }

        return null;
    }

    private static uint ReadNumber(byte[] file, int place) => BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(place));

    private static byte[] Bytes(long number)
    {
        var bytes = new byte[4];
        BinaryPrimitives.WriteUInt32BigEndian(bytes, (uint)number);
        return bytes;
    }

    private static byte[] LongBytes(long number)
    {
        var bytes = new byte[8];
        BinaryPrimitives.WriteInt64BigEndian(bytes, number);
        return bytes;
    }
}
