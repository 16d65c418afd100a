using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>The loudspeaker that the system has chosen. When it changes, the sound moves along.</summary>
public sealed class SdlSound : ISoundOutput
{
    private const int Channels = 2;
    private const int PairsAtOnce = 480;

    private readonly Lock _filling = new();
    private Task _opening = Task.CompletedTask;
    private SdlAudio? _speaker;
    private volatile bool _isMissed;
    private bool _isOver;
    private float[] _pairs = new float[4096];

    /// <summary>A sound server that hangs keeps whoever asks for its loudspeaker, so that happens beside the game.</summary>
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
        lock (_filling)
        {
            _isOver = true;
        }

        if (_opening.IsCompleted)
        {
            Close();
        }
    }

    private void Open(int sampleRate, Action<Memory<float>> fill)
    {
        Close();
        if (PlayThroughServer(sampleRate, fill))
        {
            return;
        }

        _speaker = SdlAudio.Open(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, sampleRate, Channels, (speaker, count) =>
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
            var reason = SDL_GetError() is { Length: > 0 } trouble ? trouble : "the sound server has none";
            Log.Warning($"No loudspeaker can be opened; the game goes on without sound until there is one ({reason}).");
        }

        _isMissed = _speaker is null;
    }

    /// <summary>Returns when the server has ended, or the game. False where there is no server.</summary>
    private bool PlayThroughServer(int sampleRate, Action<Memory<float>> fill)
    {
        using var speaker = ServerSpeaker.Open(sampleRate, out _);
        if (speaker is null)
        {
            return false;
        }

        _isMissed = false;
        while (Fill() && speaker.Put(_pairs.AsSpan(0, PairsAtOnce * Channels)))
        {
        }

        return true;

        bool Fill()
        {
            lock (_filling)
            {
                if (!_isOver)
                {
                    fill(_pairs.AsMemory(0, PairsAtOnce * Channels));
                }

                return !_isOver;
            }
        }
    }

    private void Close()
    {
        _speaker?.Dispose();
        _speaker = null;
    }
}
