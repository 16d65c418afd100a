using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>
/// Samples to or from the sound server of a Linux desktop, which leads them from one headset to the next. SDL follows by itself, too,
/// but loses its way after some changes: then it plays to nobody, hears nobody, or crashes.
/// </summary>
internal sealed partial class ServerSound : IDisposable
{
    private const string Library = "libpulse-simple.so.0";
    private const int Playback = 1;
    private const int Recording = 2;
    private const int Floats = 5;
    private const int NoSuchThing = 5;
    private const uint AsServerLikes = uint.MaxValue;

    // 10 ms at once and 40 ms ahead: with the wait for the next frame, a tap is heard after some 45 ms. With half of it, a busy
    // computer crackles several times as much.
    private const int CallsASecond = 100;
    private const int Ahead = 4;

    private readonly Lock _calling = new();
    private readonly nint _stream;
    private readonly float[] _samples;
    private bool _isOver;

    private ServerSound(nint stream, int samplesAtOnce)
    {
        _stream = stream;
        _samples = new float[samplesAtOnce];
    }

    /// <summary>Nobody has asked for another way, such as a file.</summary>
    public static bool IsWanted => OperatingSystem.IsLinux() && SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is (null or "pulseaudio" or "pipewire");

    /// <summary>Null where no server answers, or none is wanted. To be called by the thread that plays: from then on it goes first.</summary>
    /// <param name="isMissing">There is a server, but no loudspeaker, not even a silent one.</param>
    public static ServerSound? OpenSpeaker(int sampleRate, out bool isMissing)
    {
        // The thread that speaks with the server is begun by this one, and goes first, too. Where that isn't allowed, both wait their turn.
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL);
        return Open(Playback, null, sampleRate, channels: 2, out isMissing);
    }

    /// <summary>Without a microphone, some servers record what the loudspeaker plays: <see cref="ServerMicrophones"/> knows whether there is one.</summary>
    /// <param name="name">Null follows the system's choice, also when it changes.</param>
    /// <param name="sampleRate">As the game wants it; the server converts.</param>
    public static ServerSound? OpenMicrophone(string? name, int sampleRate) => Open(Recording, name, sampleRate, channels: 1, out _);

    /// <summary>Has the samples filled that are played next, and returns when the server or its last loudspeaker has gone, or after <see cref="Stop"/>.</summary>
    public void Play(Action<Memory<float>> fill)
    {
        while (Call(fill) && Write(_stream, _samples, (nuint)(_samples.Length * sizeof(float)), out _) == 0)
        {
        }
    }

    /// <summary>Hands over what is heard, and returns like <see cref="Play"/>.</summary>
    public void Record(Action<Memory<float>> heard)
    {
        while (Read(_stream, _samples, (nuint)(_samples.Length * sizeof(float)), out _) == 0 && Call(heard))
        {
        }
    }

    /// <summary>Waits for no server that hangs. Nobody is called any more afterwards.</summary>
    public void Stop()
    {
        lock (_calling)
        {
            _isOver = true;
        }
    }

    /// <summary>By the thread that plays or records.</summary>
    public void Dispose() => Close(_stream);

    private static ServerSound? Open(int direction, string? device, int sampleRate, byte channels, out bool isMissing)
    {
        isMissing = false;
        if (!IsWanted || !NativeLibrary.TryLoad(Library, out _))
        {
            return null;
        }

        var samplesAtOnce = sampleRate / CallsASecond * channels;
        var bytesAtOnce = (uint)samplesAtOnce * sizeof(float);
        var form = new Form(Floats, (uint)sampleRate, channels);
        var pace = new Pace(AsServerLikes, Ahead * bytesAtOnce, AsServerLikes, AsServerLikes, bytesAtOnce);
        var stream = Open(0, AppDomain.CurrentDomain.FriendlyName, direction, device, "sound", form, 0, pace, out var error);
        isMissing = stream == 0 && error == NoSuchThing;
        return stream == 0 ? null : new(stream, samplesAtOnce);
    }

    private bool Call(Action<Memory<float>> call)
    {
        lock (_calling)
        {
            if (!_isOver)
            {
                call(_samples);
            }

            return !_isOver;
        }
    }

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(nint server, string name, int direction, string? device, string stream, in Form form, nint places, in Pace pace, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_write")]
    private static partial int Write(nint stream, float[] samples, nuint bytes, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_read")]
    private static partial int Read(nint stream, [Out] float[] samples, nuint bytes, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Close(nint stream);

    private readonly record struct Form(int Kind, uint Rate, byte Channels);

    /// <summary>All in bytes.</summary>
    private readonly record struct Pace(uint Most, uint Ahead, uint BeforeStart, uint AtOnce, uint Recorded);
}
