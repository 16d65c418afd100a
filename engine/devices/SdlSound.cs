using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>The loudspeaker that the system has chosen. When it changes, the sound moves along.</summary>
public sealed class SdlSound : ISoundOutput
{
    private const int Channels = 2;

    private Task _opening = Task.CompletedTask;
    private volatile ServerSound? _served;
    private SdlAudio? _speaker;
    private bool _hasServer;
    private volatile bool _isMissed;
    private float[] _pairs = new float[4096];

    /// <summary>
    /// A sound server that hangs keeps whoever asks for its loudspeaker, so that happens beside the game. The same thread then plays
    /// through it, and until that ends nothing has to be started.
    /// </summary>
    public bool Start(int sampleRate, Action<Memory<float>> fill)
    {
        if (_opening.IsCompleted)
        {
            _opening = Background.Begin(() => Open(sampleRate, fill), mostlyWaits: true);
        }

        return !_isMissed;
    }

    public void Dispose()
    {
        _served?.Stop();
        if (_opening.IsCompleted)
        {
            Close();
        }
    }

    private void Open(int sampleRate, Action<Memory<float>> fill)
    {
        Close();
        using (var served = ServerSound.OpenSpeaker(sampleRate, out var isMissing))
        {
            _hasServer |= served is not null || isMissing;
            if (served is not null)
            {
                _isMissed = false;
                _served = served;
                served.Play(fill);
                return;
            }
        }

        // A sound server that starts again is waited for. Taken past it, the loudspeaker would be lost to everybody else.
        _speaker = _hasServer ? null : SdlAudio.Open(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, sampleRate, Channels, (speaker, count) =>
        {
            if (_pairs.Length < count)
            {
                _pairs = new float[count];
            }

            fill(_pairs.AsMemory(0, count));
            speaker.Put(_pairs.AsSpan(0, count));
        });
        if (_speaker is null && !_isMissed)
        {
            var reason = _hasServer ? "the sound server has none" : SDL_GetError();
            Log.Warning($"No loudspeaker can be opened; the game goes on without sound until there is one ({reason}).");
        }

        _isMissed = _speaker is null;
    }

    private void Close()
    {
        _speaker?.Dispose();
        _speaker = null;
    }
}
