using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>An open stream of samples from or to a sound device, which calls back on a thread of its own.</summary>
internal sealed unsafe class SdlAudio : IDisposable
{
    // 10 ms: with the wait for the next frame, a tap is heard after some 25 ms. Less would crackle.
    private const string FramesAtOnce = "480";

    private readonly Action<SdlAudio, int> _call;
    private readonly GCHandle _self;
    private SDL_AudioStream* _stream;

    private SdlAudio(Action<SdlAudio, int> call)
    {
        _call = call;
        _self = GCHandle.Alloc(this);
    }

    /// <summary>Lets SDL look for sound devices, once for each <see cref="End"/>.</summary>
    public static bool Begin()
    {
        LinuxSound.Silence();
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    public static void End()
    {
        // The game's thread looks at the list of devices in each frame, and SDL tells it later that one has gone, by its address: so it
        // also lets them all go, after what waits for it. After the last frame this never returns; the program ends all the same.
        if (SDL_IsMainThread())
        {
            SDL_PumpEvents();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
        else
        {
            SDL_RunOnMainThread(&Quit, 0, wait_complete: true);
        }
    }

    /// <summary>Null when the device can't be opened; <see cref="SDL_GetError()"/> says why.</summary>
    public static SdlAudio? Open(SDL_AudioDeviceID device, int sampleRate, int channels, Action<SdlAudio, int> call)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, FramesAtOnce);
        if (!Begin())
        {
            return null;
        }

        var audio = new SdlAudio(call);
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = channels, freq = sampleRate };
        audio._stream = SDL_OpenAudioDeviceStream(device, &form, &Called, GCHandle.ToIntPtr(audio._self));
        if (audio._stream is null || !SDL_ResumeAudioStreamDevice(audio._stream))
        {
            audio.Dispose();
            return null;
        }

        return audio;
    }

    public void Put(ReadOnlySpan<float> samples)
    {
        fixed (float* first = samples)
        {
            SDL_PutAudioStreamData(_stream, (IntPtr)first, samples.Length * sizeof(float));
        }
    }

    /// <summary>Fills the target with recorded samples as far as there are any, and returns their number.</summary>
    public int Take(Span<float> target)
    {
        fixed (float* first = target)
        {
            return Math.Max(0, SDL_GetAudioStreamData(_stream, (IntPtr)first, target.Length * sizeof(float))) / sizeof(float);
        }
    }

    public void Dispose()
    {
        if (_stream is not null)
        {
            SDL_DestroyAudioStream(_stream); // Returns when no call is under way any more.
            _stream = null;
        }

        _self.Free();
        End();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Quit(IntPtr none) => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Called(IntPtr self, SDL_AudioStream* stream, int bytesWanted, int bytesInAll)
    {
        if (GCHandle.FromIntPtr(self).Target is SdlAudio { _stream: not null } audio)
        {
            Guard.Run(static call => call.audio._call(call.audio, call.samples), (audio, samples: bytesWanted / sizeof(float)), "a call of the sound device");
        }
    }
}
