using System.Buffers.Binary;
using System.Text;

namespace Zerin.Engine;

/// <summary>Takes a running AVI file apart: plain pictures and sound samples, one after another.</summary>
internal sealed class AviReader(Stream pipe)
{
    private readonly byte[] _head = new byte[64];

    public int Width { get; private set; }
    public int Height { get; private set; }
    public double FramesPerSecond { get; private set; } = 25;

    /// <summary>Channels of the sound.</summary>
    public int Channels { get; private set; } = 1;

    /// <summary>Bytes of the part that <see cref="Next"/> has found.</summary>
    public int Length { get; private set; }

    /// <summary>Moves on to the next part, whose bytes must then be read.</summary>
    public AviPart Next()
    {
        while (pipe.ReadAtLeast(_head.AsSpan(0, 8), 8, throwOnEndOfStream: false) == 8)
        {
            var kind = Encoding.ASCII.GetString(_head, 0, 4);
            Length = BinaryPrimitives.ReadInt32LittleEndian(_head.AsSpan(4));
            switch (kind)
            {
                case "RIFF" or "LIST":
                    // Their length is not known in a pipe; what they hold simply follows.
                    pipe.ReadExactly(_head, 0, 4);
                    break;
                case "00dc" or "00db":
                    return AviPart.Picture;
                case "01wb":
                    return AviPart.Sound;
                case "strh":
                    ReadHead();
                    if (_head.AsSpan().StartsWith("vids"u8))
                    {
                        var unit = BinaryPrimitives.ReadInt32LittleEndian(_head.AsSpan(20));
                        FramesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(_head.AsSpan(24)) / (double)Math.Max(1, unit);
                    }

                    break;
                case "strf":
                    // Follows the head of its stream; the pictures come first, so that the sound has the last word.
                    ReadHead();
                    Channels = BinaryPrimitives.ReadUInt16LittleEndian(_head.AsSpan(2));
                    break;
                case "avih":
                    ReadHead();
                    Width = BinaryPrimitives.ReadInt32LittleEndian(_head.AsSpan(32));
                    Height = BinaryPrimitives.ReadInt32LittleEndian(_head.AsSpan(36));
                    break;
                default:
                    Skip(Length + (Length & 1));
                    break;
            }
        }

        return AviPart.End;
    }

    public void Read(Span<byte> target)
    {
        pipe.ReadExactly(target);
        Skip(Length - target.Length + (Length & 1));
    }

    private void ReadHead() => Read(_head.AsSpan(0, Math.Min(Length, _head.Length)));

    private void Skip(int count)
    {
        for (; count > 0; count -= Math.Min(count, _head.Length))
        {
            pipe.ReadExactly(_head, 0, Math.Min(count, _head.Length));
        }
    }
}
