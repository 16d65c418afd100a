using System.Buffers.Binary;

namespace Zerin.Engine;

/// <summary>Uncompressed sound: whole numbers of 8 to 32 bits, or 32-bit floats.</summary>
internal sealed class WavFile : SoundFile
{
    private const int FloatSamples = 3;
    private const int NamedInExtension = 0xFFFE;

    private readonly ReadOnlyMemory<byte> _data;
    private readonly int _kind;
    private readonly int _bytesPerSample;
    private int _next;

    public WavFile(byte[] bytes)
    {
        var chunk = 12;
        while (chunk + 8 <= bytes.Length)
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(chunk + 4));
            var start = chunk + 8;
            // Programs that write into a pipe leave the length open: the rest of the file is meant.
            var body = bytes.AsMemory(start, (int)Math.Min(length, bytes.Length - start));
            if (bytes.AsSpan(chunk, 4).SequenceEqual("fmt "u8))
            {
                var format = body.Span;
                _kind = BinaryPrimitives.ReadUInt16LittleEndian(format);
                Channels = BinaryPrimitives.ReadUInt16LittleEndian(format[2..]);
                SampleRate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
                _bytesPerSample = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]) / 8;
                if (_kind == NamedInExtension)
                {
                    _kind = BinaryPrimitives.ReadUInt16LittleEndian(format[24..]);
                }
            }
            else if (bytes.AsSpan(chunk, 4).SequenceEqual("data"u8))
            {
                _data = body;
                break;
            }

            chunk = start + body.Length + (body.Length & 1);
        }

        if (_kind is not (1 or FloatSamples) || _bytesPerSample is < 1 or > 4 || Channels == 0)
        {
            throw new InvalidDataException("its samples are packed in an unknown way");
        }

        FrameCount = _data.Length / _bytesPerSample / Channels;
    }

    public override int Read(Span<float> target)
    {
        var data = _data.Span;
        var count = Math.Min(target.Length, (data.Length / _bytesPerSample) - _next);
        for (var i = 0; i < count; i++)
        {
            target[i] = Sample(data[((_next + i) * _bytesPerSample)..]);
        }

        _next += count;
        return count;
    }

    public override void MoveTo(int frame) => _next = frame * Channels;

    private float Sample(ReadOnlySpan<byte> at) => _bytesPerSample switch
    {
        1 => (at[0] - 128) / 128f,
        2 => BinaryPrimitives.ReadInt16LittleEndian(at) / 32768f,
        3 => (at[0] | (at[1] << 8) | ((sbyte)at[2] << 16)) / 8388608f,
        _ when _kind == FloatSamples => BinaryPrimitives.ReadSingleLittleEndian(at),
        _ => BinaryPrimitives.ReadInt32LittleEndian(at) / 2147483648f,
    };
}
