using SDL;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>The computer's microphones. Where a sound server leads the game from one to the next, it is always the one that the system has chosen.</summary>
public sealed class SdlMicrophone : IMicrophoneInput
{
    private readonly float[] _samples = new float[4096];
    private SdlAudio? _microphone;
    private ServerSound? _served;
    private bool _mustBeNamed;

    public IReadOnlyList<string> Devices
    {
        get
        {
            if (ServerMicrophones.Find(out _mustBeNamed) is { } served)
            {
                return served;
            }

            if (!SdlAudio.Begin())
            {
                return [];
            }

            using var found = SDL_GetAudioRecordingDevices();
            var names = new List<string>();
            for (var i = 0; i < (found?.Count ?? 0); i++)
            {
                names.Add(SDL_GetAudioDeviceName(found![i]) ?? $"Microphone {i + 1}");
            }

            SdlAudio.End();
            return names;
        }
    }

    public bool Start(string? device, int sampleRate, Action<ReadOnlyMemory<float>> heard)
    {
        Stop();
        if (device is not null && ServerSound.OpenMicrophone(_mustBeNamed ? device : null, sampleRate) is { } served)
        {
            _served = served;
            Loop.Forget(Background.Begin(() => Listen(served, heard), mostlyWaits: true));
            return true;
        }

        var isReady = SdlAudio.Begin(); // Names are known only after this.
        _microphone = SdlAudio.Open(Find(device), sampleRate, channels: 1, (microphone, _) =>
        {
            while (microphone.Take(_samples) is > 0 and var count)
            {
                heard(_samples.AsMemory(0, count));
            }
        });
        if (_microphone is null)
        {
            Log.Warning($"The microphone can't be opened; nothing is recorded ({SDL_GetError()}).");
        }

        if (isReady)
        {
            SdlAudio.End();
        }

        return _microphone is not null;
    }

    public void Stop()
    {
        _served?.Stop();
        _served = null;
        _microphone?.Dispose();
        _microphone = null;
    }

    public void Dispose() => Stop();

    private static void Listen(ServerSound microphone, Action<ReadOnlyMemory<float>> heard)
    {
        using (microphone)
        {
            microphone.Record(samples => heard(samples));
        }
    }

    private static SDL_AudioDeviceID Find(string? name)
    {
        using var found = SDL_GetAudioRecordingDevices();
        for (var i = 0; i < (found?.Count ?? 0); i++)
        {
            if (SDL_GetAudioDeviceName(found![i]) == name)
            {
                return found[i];
            }
        }

        return SDL_AUDIO_DEVICE_DEFAULT_RECORDING;
    }
}
