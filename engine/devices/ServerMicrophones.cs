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
    /// <param name="mustBeNamed">The system has chosen what listens to a loudspeaker: whoever names no microphone hears the game itself.</param>
    public static IReadOnlyList<string>? Find(out bool mustBeNamed)
    {
        mustBeNamed = false;
        if (!ServerSound.IsWanted || !NativeLibrary.TryLoad(Library, out _))
        {
            return null;
        }

        var (chosen, names) = (new List<string>(), new List<string>());
        var (chosenTarget, target) = (GCHandle.Alloc(chosen), GCHandle.Alloc(names));
        var loop = NewLoop();
        var server = NewContext(GetWays(loop), AppDomain.CurrentDomain.FriendlyName);
        Connect(server, 0, 0, 0);
        nint question = 0;
        var start = Stopwatch.GetTimestamp();
        while (GetState(server) <= Ready && (question == 0 || GetProgress(question) == Running) && Stopwatch.GetElapsedTime(start) < Patience)
        {
            if (question == 0 && GetState(server) == Ready)
            {
                Forget(AskFor(server, "@DEFAULT_SOURCE@", &Take, GCHandle.ToIntPtr(chosenTarget))); // Answered first.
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
        chosenTarget.Free();
        target.Free();
        mustBeNamed = chosen.Exists(ListensToLoudspeaker);
        names.RemoveAll(ListensToLoudspeaker);
        return isThere ? names : null;
    }

    private static bool ListensToLoudspeaker(string name) => name.EndsWith(".monitor", StringComparison.Ordinal);

    /// <summary>A description begins with the name.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Take(nint server, nint* source, int end, nint target)
    {
        if (end == 0 && Marshal.PtrToStringUTF8(*source) is { } name)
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

    [LibraryImport(Library, EntryPoint = "pa_context_get_source_info_by_name", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint AskFor(nint context, string name, delegate* unmanaged[Cdecl]<nint, nint*, int, nint, void> take, nint target);

    [LibraryImport(Library, EntryPoint = "pa_operation_get_state")]
    private static partial int GetProgress(nint question);

    [LibraryImport(Library, EntryPoint = "pa_operation_unref")]
    private static partial void Forget(nint question);

    [LibraryImport(Library, EntryPoint = "pa_context_disconnect")]
    private static partial void Disconnect(nint context);

    [LibraryImport(Library, EntryPoint = "pa_context_unref")]
    private static partial void Release(nint context);
}
