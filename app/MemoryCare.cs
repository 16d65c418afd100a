using System.Globalization;
using System.Runtime.InteropServices;
using App.Loading;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Desktop;

/// <summary>
/// Gives memory back to the system. By themselves the runtime and the C library of Linux keep what the pictures and
/// sounds of a scene have left behind, 60 MB after the first ones.
/// </summary>
internal static class MemoryCare
{
    private const int MmapThreshold = -3;
    private const int ArenaMax = -8;
    private const int NotNeeded = 4;
    private const double SecondsToSettle = 4;

    private static readonly bool HasGlibc = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out _);

    /// <summary>Has to come before the first threads, each of which would get a heap of its own.</summary>
    public static void Begin()
    {
        if (HasGlibc)
        {
            // Without a fixed size, each large block that is freed makes larger ones stay in the heap.
            SetOption(MmapThreshold, 128 * 1024);
            SetOption(ArenaMax, 2);
        }
    }

    /// <summary>
    /// Tidies up after each change of scene, in the moment when the loading screen goes: nothing else moves then. What that
    /// screen and the scene's unpacking leave behind is as much again; it can wait until no hand moves anything.
    /// </summary>
    public static async Task TidyUpBetweenScenes()
    {
        await Loop.Until(IsCovered, CancellationToken.None); // The start has nothing before it.
        var scene = Scene.Active;
        while (true)
        {
            await Loop.Until(() => Scene.Active != scene && !IsCovered(), CancellationToken.None);
            scene = Scene.Active;
            TidyUp();
            var settled = Time.Now + SecondsToSettle;
            await Loop.Until(() => Scene.Active != scene || (Time.Now > settled && !Pointer.IsHeld), CancellationToken.None);
            if (Scene.Active == scene)
            {
                Display.TidyUp();
                TidyUp();
                await Background.Run(LetGoOfCode, CancellationToken.None);
            }
        }
    }

    private static bool IsCovered() => GlobalContext.Context.Find<ILoadingScreen>()?.IsFullLayoutUp() == true;

    private static void TidyUp()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (HasGlibc)
        {
            Trim(0);
        }
    }

    /// <summary>
    /// The code of the game's own libraries also stays in their files. What runs is there again at once; what doesn't, such as
    /// that of the recogniser after a speaking game, takes no room in memory.
    /// </summary>
    private static bool LetGoOfCode()
    {
        foreach (var line in HasGlibc ? File.ReadLines("/proc/self/maps") : [])
        {
            // Nobody writes there, and these libraries stay as long as the game: nothing can get lost.
            var isCode = line.Contains(" r-xp ", StringComparison.Ordinal) && line.EndsWith(".so", StringComparison.Ordinal);
            if (isCode && line.Contains(AppContext.BaseDirectory, StringComparison.Ordinal))
            {
                var place = line.Split('-', ' ');
                var start = nuint.Parse(place[0], NumberStyles.HexNumber, CultureInfo.InvariantCulture);
                Advise(start, nuint.Parse(place[1], NumberStyles.HexNumber, CultureInfo.InvariantCulture) - start, NotNeeded);
            }
        }

        return HasGlibc;
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    private static extern int SetOption(int name, int value);

    [DllImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static extern int Trim(nuint kept);

    [DllImport("libc.so.6", EntryPoint = "madvise")]
    private static extern int Advise(nuint start, nuint length, int advice);
}
