using System.ComponentModel;
using System.Diagnostics;

namespace Zerin.Engine;

/// <summary>The browser that the player uses for everything else.</summary>
public static class SystemBrowser
{
    /// <summary>False when this computer has none.</summary>
    public static bool Open(Uri address)
    {
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or FileNotFoundException)
        {
            Log.Warning($"No browser could be started: {e.Message}");
            return false;
        }
    }
}
