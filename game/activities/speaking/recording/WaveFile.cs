using System.Buffers.Binary;
using Zerin.Engine;

namespace App.Activities.Speaking.Recording;

/// <summary>Writes a recording as the service reads it, in memory: a WAV file with 16 bits a sample.</summary>
public static class WaveFile
{
    private const int HeadLength = 44;
    private const int SampleLength = 2;

    public static byte[] Write(AudioClip clip)
    {
        var samples = new float[(int)Math.Round(clip.Length * (double)clip.SampleRate) * clip.Channels];
        clip.ReadSamples(samples);
        var file = new byte[HeadLength + (SampleLength * samples.Length)];
        var head = file.AsSpan();
        "RIFF"u8.CopyTo(head);
        BinaryPrimitives.WriteInt32LittleEndian(head[4..], file.Length - 8);
        "WAVEfmt "u8.CopyTo(head[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(head[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(head[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(head[22..], (short)clip.Channels);
        BinaryPrimitives.WriteInt32LittleEndian(head[24..], clip.SampleRate);
        BinaryPrimitives.WriteInt32LittleEndian(head[28..], clip.SampleRate * clip.Channels * SampleLength);
        BinaryPrimitives.WriteInt16LittleEndian(head[32..], (short)(clip.Channels * SampleLength));
        BinaryPrimitives.WriteInt16LittleEndian(head[34..], 8 * SampleLength);
        "data"u8.CopyTo(head[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(head[40..], SampleLength * samples.Length);
        for (var i = 0; i < samples.Length; i++)
        {
            // Louder than possible would turn round and crackle.
            var sample = Math.Clamp(MathF.Round(samples[i] * short.MaxValue), short.MinValue, short.MaxValue);
            BinaryPrimitives.WriteInt16LittleEndian(head[(HeadLength + (SampleLength * i))..], (short)sample);
        }

        return file;
    }
}
