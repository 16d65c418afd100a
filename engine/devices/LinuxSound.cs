using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>What has to be done on Linux before SDL looks for loudspeakers.</summary>
internal static unsafe partial class LinuxSound
{
    private const int Playback = 1;
    private const int NoSuchThing = 5;

    /// <summary>False where SDL would crash: at a sound server without any loudspeaker, not even a silent one.</summary>
    public static bool Prepare()
    {
        if (!OperatingSystem.IsLinux())
        {
            return true;
        }

        if (NativeLibrary.TryLoad("libasound.so.2", out _))
        {
            ListenToErrors(&Ignore); // Without a sound card it would fill the terminal, each time that one is looked for.
        }

        if (SDL_GetHint(SDL_HINT_AUDIO_DRIVER)?.Contains("pulseaudio", StringComparison.Ordinal) == false || !NativeLibrary.TryLoad("libpulse-simple.so.0", out _))
        {
            return true;
        }

        var form = new Form(Floats: 5, Rate: 48000, Channels: 2);
        var speaker = Open(0, "game", Playback, 0, "sound", form, 0, 0, out var error);
        if (speaker != 0)
        {
            Close(speaker);
        }

        return speaker != 0 || error != NoSuchThing;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(nint file, int line, nint function, int error, nint format)
    {
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int ListenToErrors(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void> handler);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(nint server, string name, int direction, nint device, string stream, in Form form, nint places, nint pace, out int error);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_free")]
    private static partial void Close(nint speaker);

    private readonly record struct Form(int Floats, uint Rate, byte Channels);
}
