using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>The microphones that the sound server of a Linux desktop knows.</summary>
internal static unsafe partial class ServerMicrophones
{
    private const string Library = "libpulse.so.0";
    private const int Ready = 4;
    private const int Running = 0;
    private const int MicrosecondsAtOnce = 10_000;

    // It answers within a few milliseconds. The game waits meanwhile, and may not stand still where the server hangs.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    /// <summary>Null where no server answers, or none is wanted.</summary>
    public static IReadOnlyList<string>? Find()
    {
        if (!ServerSound.IsWanted || !NativeLibrary.TryLoad(Library, out _))
        {
            return null;
        }

        var names = new List<string>();
        var target = GCHandle.Alloc(names);
        var loop = NewLoop();
        var server = NewContext(GetWays(loop), AppDomain.CurrentDomain.FriendlyName);
        Connect(server, 0, 0, 0);
        nint question = 0;
        var start = Stopwatch.GetTimestamp();
        while (GetState(server) <= Ready && (question == 0 || GetProgress(question) == Running) && Stopwatch.GetElapsedTime(start) < Patience)
        {
            if (question == 0 && GetState(server) == Ready)
            {
                question = Ask(server, &Take, GCHandle.ToIntPtr(target));
            }

            Prepare(loop, MicrosecondsAtOnce);
            Poll(loop);
            Dispatch(loop);
        }

        var isThere = GetState(server) <= Ready;
        if (question != 0)
        {
            Forget(question);
        }

        Disconnect(server);
        Release(server);
        Free(loop);
        target.Free();
        return isThere ? names : null;
    }

    /// <summary>A description begins with the name. What listens to a loudspeaker is no microphone.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Take(nint server, nint* source, int end, nint target)
    {
        if (end == 0 && Marshal.PtrToStringUTF8(*source) is { } name && !name.EndsWith(".monitor", StringComparison.Ordinal))
        {
            ((List<string>)GCHandle.FromIntPtr(target).Target!).Add(name);
        }
    }

    [LibraryImport(Library, EntryPoint = "pa_mainloop_new")]
    private static partial nint NewLoop();

    [LibraryImport(Library, EntryPoint = "pa_mainloop_get_api")]
    private static partial nint GetWays(nint loop);

    [LibraryImport(Library, EntryPoint = "pa_mainloop_prepare")]
    private static partial int Prepare(nint loop, int microseconds);

    [LibraryImport(Library, EntryPoint = "pa_mainloop_poll")]
    private static partial int Poll(nint loop);

    [LibraryImport(Library, EntryPoint = "pa_mainloop_dispatch")]
    private static partial int Dispatch(nint loop);

    [LibraryImport(Library, EntryPoint = "pa_mainloop_free")]
    private static partial void Free(nint loop);

    [LibraryImport(Library, EntryPoint = "pa_context_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint NewContext(nint ways, string name);

    [LibraryImport(Library, EntryPoint = "pa_context_connect")]
    private static partial int Connect(nint context, nint server, int flags, nint start);

    [LibraryImport(Library, EntryPoint = "pa_context_get_state")]
    private static partial int GetState(nint context);

    [LibraryImport(Library, EntryPoint = "pa_context_get_source_info_list")]
    private static partial nint Ask(nint context, delegate* unmanaged[Cdecl]<nint, nint*, int, nint, void> take, nint target);

    [LibraryImport(Library, EntryPoint = "pa_operation_get_state")]
    private static partial int GetProgress(nint question);

    [LibraryImport(Library, EntryPoint = "pa_operation_unref")]
    private static partial void Forget(nint question);

    [LibraryImport(Library, EntryPoint = "pa_context_disconnect")]
    private static partial void Disconnect(nint context);

    [LibraryImport(Library, EntryPoint = "pa_context_unref")]
    private static partial void Release(nint context);
}
