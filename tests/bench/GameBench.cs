/*
 * Starts the built game as a process of its own and measures it in two ways. Start reads the
 * opening times from what the game reports on standard error, then kills it. Accompany has the
 * game load this assembly too, tells it by KIVO_BENCH what to do, and waits until it ends by
 * itself. The starts of one run share a temporary data folder, which is deleted afterwards even on
 * failure.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Zerin.Engine.Bench;

/// <summary>The finished game in its own window: how soon it is there, and what it costs to play one game of each kind.</summary>
internal static partial class GameBench
{
    /// <summary>
    /// This path and that of the lessons are relative, so the bench has to be run from the folder
    /// that holds build.
    /// </summary>
    private const string Program = "build/game/kivo";
    public const string Lessons = "build/content";
    public const string UsualSize = "1280x720";
    private const int Starts = 7;

    /// <param name="size">Of the window.</param>
    public static void Run(string size)
    {
        var family = Directory.CreateTempSubdirectory("kivo-bench").FullName;
        try
        {
            Start(family, size); // The first time a film welcomes the child.
            // ToArray plays the starts now and once. Without it each Min below would start the
            // game seven times again.
            var starts = Enumerable.Range(0, Starts).Select(_ => Start(family, size)).ToArray();
            // The best of each figure counts, and the two may come from different starts.
            Figure.Print("first picture", starts.Min(static start => start.Picture), "s", 0.5);
            Figure.Print("learning path can be used", starts.Min(static start => start.Path), "s", 2);
            Figure.Print("installed, with all lessons", (SizeOf("build/game") + SizeOf(Lessons) - SizeOf($"{Lessons}/shipped")) / 1e6, "MB", 250);
            Accompany(family, "games", size);
        }
        finally
        {
            Directory.Delete(family, recursive: true);
        }
    }

    /// <summary>Turns the pages of all picture books.</summary>
    public static void Read() => PlayOn("books");

    /// <summary>Has a graphics device and the processor draw the same.</summary>
    public static void CompareDevices() => PlayOn("device");

    private static void PlayOn(string purpose)
    {
        var family = Directory.CreateTempSubdirectory("kivo-bench").FullName;
        try
        {
            // Its times are thrown away: it is there so that the welcoming film is over before the
            // measured game begins.
            Start(family, UsualSize);
            Accompany(family, purpose, UsualSize);
        }
        finally
        {
            Directory.Delete(family, recursive: true);
        }
    }

    private static void Accompany(string family, string purpose, string size)
    {
        using var game = Launch(family, size, about =>
        {
            // The .NET runtime runs a startup hook before the program's own Main. The variables
            // are set for the started game alone.
            about.Environment["DOTNET_STARTUP_HOOKS"] = typeof(GameBench).Assembly.Location;
            about.Environment["KIVO_BENCH"] = purpose;
        });
        game.WaitForExit();
    }

    private static (double Picture, double Path) Start(string family, string size)
    {
        using var game = Launch(family, size, static about => about.RedirectStandardError = true);
        Match found;
        do
        {
            // ReadLine waits for the next line and gives null once the game has closed its output.
            // Lines that don't match are passed over.
            found = Report().Match(game.StandardError.ReadLine() ?? throw new InvalidOperationException("The game ended before it was open."));
        }
        while (!found.Success);
        game.Kill(entireProcessTree: true);
        // Kill doesn't wait, and the next start uses the same data folder.
        game.WaitForExit();
        return (Number(1), Number(2));

        double Number(int group) => double.Parse(found.Groups[group].Value, CultureInfo.InvariantCulture);
    }

    private static Process Launch(string family, string size, Action<ProcessStartInfo> change)
    {
        var about = new ProcessStartInfo(Program, ["--content", Lessons, "--window", size, "--instant", "--data", family]);
        change(about);
        return Process.Start(about) ?? throw new InvalidOperationException("The game can't be started.");
    }

    private static double SizeOf(string folder) =>
        new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static file => (double)file.Length);

    /// <summary>
    /// The groups are read by number: "first picture came after 0.4 s. The learning path opened
    /// after 1.5 s" gives 0.4 and 1.5.
    /// </summary>
    [GeneratedRegex(@"first picture came after ([\d.]+) s\. The learning path opened after ([\d.]+) s")]
    private static partial Regex Report();
}
