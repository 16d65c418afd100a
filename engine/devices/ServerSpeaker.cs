using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>
/// The loudspeaker of a Linux desktop, played through its sound server, which leads what sounds from one headset to the next. SDL
/// follows by itself, but loses its way after some changes, and then plays to nobody.
/// </summary>
internal sealed unsafe partial class ServerSpeaker : IDisposable
{
    private const string Library = "libpulse-simple.so.0";
    private const int Playback = 1;
    private const int Floats = 5;
    private const int NoSuchThing = 5;
    private const int BytesAFrame = 2 * sizeof(float);

    // With the wait for the next frame, a tap is heard after some 25 ms. Less would crackle.
    private const uint FramesAhead = 960;
    private const uint AsServerLikes = uint.MaxValue;

    private readonly nint _stream;

    private ServerSpeaker(nint stream) => _stream = stream;

    /// <summary>Null where no server answers, or none is wanted.</summary>
    /// <param name="isMissing">There is a server, but no loudspeaker, not even a silent one.</param>
    public static ServerSpeaker? Open(int sampleRate, out bool isMissing)
    {
        isMissing = false;
        if (!OperatingSystem.IsLinux() || SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is not (null or "pulseaudio" or "pipewire") || !NativeLibrary.TryLoad(Library, out _))
        {
            return null;
        }

        var form = new Form(Floats, (uint)sampleRate, Channels: 2);
        var pace = new Pace(AsServerLikes, FramesAhead * BytesAFrame, AsServerLikes, AsServerLikes, AsServerLikes);
        var stream = Open(0, AppDomain.CurrentDomain.FriendlyName, Playback, 0, "sound", form, 0, pace, out var error);
        if (stream == 0)
        {
            isMissing = error == NoSuchThing;
            return null;
        }

        // For microphones, and while the server starts again. Taken past it, a device would be lost to everybody else.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio");
        return new(stream);
    }

    /// <summary>Returns when there is room for more. False when the server has ended, or has no loudspeaker any more.</summary>
    public bool Put(ReadOnlySpan<float> pairs)
    {
        fixed (float* first = pairs)
        {
            return Write(_stream, first, (nuint)(pairs.Length * sizeof(float)), out _) == 0;
        }
    }

    public void Dispose() => Close(_stream);

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(nint server, string name, int direction, nint device, string stream, in Form form, nint places, in Pace pace, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_write")]
    private static partial int Write(nint stream, float* samples, nuint bytes, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Close(nint stream);

    private readonly record struct Form(int Kind, uint Rate, byte Channels);

    /// <summary>All in bytes.</summary>
    private readonly record struct Pace(uint Most, uint Ahead, uint BeforeStart, uint AtOnce, uint Recorded);
}
