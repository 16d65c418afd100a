using System.Buffers.Binary;

namespace ContentPack.Stage;

/// <summary>How long a recording is, without unpacking it.</summary>
internal static class OggLength
{
    private const int RateAt = 40;
    private const int PositionAt = 6;

    public static double SecondsOf(string file)
    {
        ReadOnlySpan<byte> bytes = File.ReadAllBytes(file);
        var last = bytes.LastIndexOf("OggS"u8);
        return last < 0 || bytes.Length < last + PositionAt + sizeof(long)
            ? throw new InvalidDataException($"{file} is no Ogg file.")
            : BinaryPrimitives.ReadInt64LittleEndian(bytes[(last + PositionAt)..]) / (double)BinaryPrimitives.ReadInt32LittleEndian(bytes[RateAt..]);
    }
}
