namespace Zerin.Engine;

/// <summary>A sound in memory. Its length is known without a sound device.</summary>
public sealed class AudioClip : IDisposable
{
    private AudioClip(string name) => Name = name;

    public string Name { get; }

    /// <summary>In seconds, exact to the millisecond.</summary>
    public float Length => throw new NotImplementedException();
    public int SampleRate => throw new NotImplementedException();
    public int Channels => throw new NotImplementedException();

    /// <summary>Reads Ogg, WAV or MP3 by the ending of the name, or by its first bytes. Null when it is no sound.</summary>
    public static AudioClip? Decode(string name, ReadOnlySpan<byte> bytes) => throw new NotImplementedException();

    /// <summary>A sound from samples between -1 and 1, channel beside channel.</summary>
    public static AudioClip FromSamples(string name, float[] samples, int sampleRate, int channels = 1) =>
        throw new NotImplementedException();

    public void ReadSamples(Span<float> target, int firstSample = 0) => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
