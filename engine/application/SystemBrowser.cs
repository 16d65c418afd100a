using System.ComponentModel;
using System.Diagnostics;

namespace Zerin.Engine;

/// <summary>The browser that the player uses for everything else.</summary>
public static class SystemBrowser
{
    // The system's helper knows at once when nothing can show a page, and else may wait for the browser to end.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1.5);

    /// <summary>False when this computer has none. The game goes on meanwhile.</summary>
    public static Task<bool> Open(Uri address) => Background.Run(() => Start(address), CancellationToken.None);

    private static bool Start(Uri address)
    {
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return System.OperatingSystem.IsWindows() || browser is null || !browser.WaitForExit(Patience) || browser.ExitCode == 0;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or FileNotFoundException)
        {
            Log.Warning($"No browser could be started: {e.Message}");
            return false;
        }
    }
}
