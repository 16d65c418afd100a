using System.Buffers.Binary;

namespace Kivo.Hearing;

/// <summary>Reads a recording in the form that the game sends: a WAV file with 16 bits a sample.</summary>
public static class Wave
{
    private const int HeadLength = 12;
    private const int ChunkHeadLength = 8;

    /// <returns>One channel, as <see cref="SoundModel"/> hears it.</returns>
    /// <exception cref="InvalidDataException">It is no such file.</exception>
    public static float[] Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeadLength || !file.StartsWith("RIFF"u8) || !file[8..].StartsWith("WAVE"u8))
        {
            throw new InvalidDataException("The recording is no WAV file.");
        }

        var (channels, rate) = (0, 0);
        for (var rest = file[HeadLength..]; rest.Length >= ChunkHeadLength;)
        {
            var length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]), (uint)(rest.Length - ChunkHeadLength));
            var body = rest.Slice(ChunkHeadLength, length);
            if (rest.StartsWith("fmt "u8) && length >= 16)
            {
                (channels, rate) = (BinaryPrimitives.ReadUInt16LittleEndian(body[2..]), BinaryPrimitives.ReadInt32LittleEndian(body[4..]));
                var (form, bits) = (BinaryPrimitives.ReadUInt16LittleEndian(body), BinaryPrimitives.ReadUInt16LittleEndian(body[14..]));
                if (form != 1 || bits != 16 || channels is < 1 or > 8 || rate is < 4000 or > 192000)
                {
                    throw new InvalidDataException("The recording has another form than 16 bits a sample.");
                }
            }
            else if (rest.StartsWith("data"u8) && channels > 0)
            {
                return Resampler.Change(Mix(body[..Math.Min(length, (int)(SoundModel.LongestSeconds * rate) * channels * 2)], channels), rate, SoundModel.Rate);
            }

            rest = rest[Math.Min(rest.Length, ChunkHeadLength + length + (length % 2))..];
        }

        throw new InvalidDataException("The recording holds no sound.");
    }

    private static float[] Mix(ReadOnlySpan<byte> body, int channels)
    {
        var mixed = new float[body.Length / 2 / channels];
        for (var i = 0; i < mixed.Length * channels; i++)
        {
            mixed[i / channels] += BinaryPrimitives.ReadInt16LittleEndian(body[(2 * i)..]) / 32768f / channels;
        }

        return mixed;
    }
}
