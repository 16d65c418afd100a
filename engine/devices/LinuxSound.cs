using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>What has to be done on Linux before SDL looks for sound devices.</summary>
internal static unsafe partial class LinuxSound
{
    /// <summary>False where SDL would crash: at a sound server without any loudspeaker, not even a silent one.</summary>
    public static bool Prepare()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out _))
        {
            ListenToErrors(&Ignore); // Without a sound card it would fill the terminal, each time that one is looked for.
        }

        using var speaker = ServerSound.OpenSpeaker(48000, out var isMissing);
        return !isMissing;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(nint file, int line, nint function, int error, nint format)
    {
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int ListenToErrors(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void> handler);
}
