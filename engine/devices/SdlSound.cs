using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>The loudspeaker that the system has chosen. When it changes, the sound moves along.</summary>
public sealed class SdlSound : ISoundOutput
{
    private const int Channels = 2;

    private SdlAudio? _speaker;
    private float[] _pairs = new float[4096];

    public bool Start(int sampleRate, Action<Memory<float>> fill)
    {
        _speaker = SdlAudio.Open(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, sampleRate, Channels, (speaker, count) =>
        {
            if (_pairs.Length < count)
            {
                _pairs = new float[count];
            }

            fill(_pairs.AsMemory(0, count));
            speaker.Put(_pairs.AsSpan(0, count));
        });
        if (_speaker is null)
        {
            Log.Warning($"No loudspeaker can be opened; the game goes on without sound ({SDL_GetError()}).");
        }

        return _speaker is not null;
    }

    public void Dispose()
    {
        _speaker?.Dispose();
        _speaker = null;
    }
}
