namespace Zerin.Engine;

/// <summary>Swallows the sound; lengths and ends stay right.</summary>
public sealed class NoSoundOutput : ISoundOutput
{
    public bool Start(int sampleRate, Action<Memory<float>> fill) => false;

    public void Dispose() { }
}
