using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>What has to be done on Linux before SDL looks for sound devices.</summary>
internal static unsafe partial class LinuxSound
{
    private const string Library = "libasound.so.2";

    /// <summary>Without a sound card it would fill the terminal, each time that one is looked for.</summary>
    public static void Silence()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out _))
        {
            ListenToErrors(&Ignore);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(nint file, int line, nint function, int error, nint format)
    {
    }

    [LibraryImport(Library, EntryPoint = "snd_lib_error_set_handler")]
    private static partial int ListenToErrors(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void> handler);
}
