using System.Diagnostics;
using Kivo.Server;

namespace Kivo.Desktop;

/// <summary>
/// Ends the program when a device doesn't let it go, such as the loudspeaker of a sound server that hangs. All that was won is on
/// the disk by then.
/// </summary>
internal static class LastPatience
{
    private static readonly TimeSpan ForDevices = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan ForService = TimeSpan.FromSeconds(3);

    /// <summary>From now on the devices have some seconds left, until this is disposed.</summary>
    public static IDisposable Begin(Task<LocalService> service) => new Timer(_ => End(service), null, ForDevices, Timeout.InfiniteTimeSpan);

    private static void End(Task<LocalService> service)
    {
        Console.Error.WriteLine("A device of this computer doesn't let the game go; it ends without waiting.");
        if (service.IsCompletedSuccessfully)
        {
            service.Result.DisposeAsync().AsTask().Wait(ForService);
        }

        Process.GetCurrentProcess().Kill();
    }
}
