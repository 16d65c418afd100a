namespace Zerin.Engine;

/// <summary>Facts about this program and the computer it runs on.</summary>
public static class Application
{
    public static string Version => Facts.Version;

    /// <summary>The game says at its start what it is called.</summary>
    public static string Id
    {
        get => Facts.Id;
        set => Facts.Id = value;
    }

    public static string ProductName
    {
        get => Facts.ProductName;
        set => Facts.ProductName = value;
    }

    public static IReadOnlyList<string> Arguments => Game.Current.Devices.Arguments;

    /// <summary>Made once on this computer and stored.</summary>
    public static string DeviceId => Facts.DeviceId;
    public static string DeviceModel => "Desktop";
    public static string OperatingSystem => Facts.OperatingSystem;

    /// <summary>Memory that the game can use, in megabytes.</summary>
    public static int MemorySize => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1_000_000);

    /// <summary>Ends when the game restarts itself; for flows that outlive their scene.</summary>
    public static CancellationToken RunToken => Facts.Run.Token;

    private static ApplicationFacts Facts => Game.Current.Single<ApplicationFacts>();

    /// <summary>Ends all flows of this run and begins a new one.</summary>
    public static void BeginRun() => Facts.BeginRun();

    /// <summary>
    /// Opens a web page in the system's browser, where it can be seen, and says whether it did. Only http and https: anything
    /// else could start a program on the player's computer.
    /// </summary>
    public static async Task<bool> OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) &&
            (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
        {
            if (!await Game.Current.Devices.OpenPage(page))
            {
                return false;
            }

            Display.StepAside();
            return true;
        }

        // What follows the question mark may let somebody in.
        Log.Warning($"{address.Split('?')[0]} is no web page and is not opened.");
        return false;
    }

    /// <summary>Whether a page in the system's browser can end with a link that comes to this game.</summary>
    public static bool TakesLinks => Game.Current.Devices.TakesLinks;

    /// <summary>Lays a text into the system's clipboard.</summary>
    public static void CopyText(string text) => Game.Current.Devices.Window.CopyText(text);

    public static void Quit() => Game.Current.AskToQuit();
}
