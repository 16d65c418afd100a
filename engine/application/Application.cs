namespace Zerin.Engine;

/// <summary>Facts about this program and the computer it runs on.</summary>
public static class Application
{
    public static string Version => Game.Current.Single<ApplicationFacts>().Version;
    public static string Id => Game.Current.Single<ApplicationFacts>().Id;
    public static string ProductName => Game.Current.Single<ApplicationFacts>().ProductName;

    /// <summary>True in builds for developers, where texts that are missing show their keys.</summary>
    public static bool IsDevelopment => Game.Current.Single<ApplicationFacts>().IsDevelopment;

    public static IReadOnlyList<string> Arguments => Game.Current.Devices.Arguments;

    /// <summary>Made once on this computer and stored.</summary>
    public static string DeviceId => Game.Current.Single<ApplicationFacts>().DeviceId;
    public static string DeviceModel => "Desktop";
    public static string OperatingSystem => Game.Current.Single<ApplicationFacts>().OperatingSystem;

    /// <summary>Memory that the game can use, in megabytes.</summary>
    public static int MemorySize => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1_000_000);

    /// <summary>Ends when the game restarts itself; for flows that outlive their scene.</summary>
    public static CancellationToken RunToken => Game.Current.Single<ApplicationFacts>().Run.Token;

    /// <summary>Ends all flows of this run and begins a new one.</summary>
    public static void BeginRun() => Game.Current.Single<ApplicationFacts>().BeginRun();

    /// <summary>
    /// Opens a web page in the system's browser and says whether it did. Only http and https: anything else could start
    /// a program on the player's computer.
    /// </summary>
    public static bool OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) &&
            (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
        {
            return Game.Current.Devices.OpenPage(page);
        }

        Log.Warning($"{address} is no web page and is not opened.");
        return false;
    }

    public static void Quit() => Game.Current.AskToQuit();
}
