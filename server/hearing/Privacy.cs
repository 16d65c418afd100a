using System.Runtime.InteropServices;

namespace Kivo.Hearing;

/// <summary>Nothing that a child does is reported to the makers of the recogniser's library.</summary>
public static class Privacy
{
    private const string Switch = "ORT_DISABLE_TELEMETRY";

    /// <summary>
    /// Has to come before the library is loaded, and best before other threads, which may read the environment meanwhile. The
    /// library looks into that of the system, of which .NET only has a copy.
    /// </summary>
    public static void Keep()
    {
        Environment.SetEnvironmentVariable(Switch, "1");
        if (!OperatingSystem.IsWindows())
        {
            SetForSystem(Switch, "1", overwrite: 0);
        }
    }

    [DllImport("libc", EntryPoint = "setenv", CharSet = CharSet.Ansi, BestFitMapping = false)]
    private static extern int SetForSystem(string name, string value, int overwrite);
}
