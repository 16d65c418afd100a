using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Zerin.Engine.Bench;

/// <summary>The finished game in its own window: how soon it is there, and what it costs to play one game of each kind.</summary>
internal static partial class GameBench
{
    private const string Program = "build/game/kivo";
    public const string Lessons = "build/content";
    private const int Starts = 7;

    public static void Run()
    {
        var family = Directory.CreateTempSubdirectory("kivo-bench").FullName;
        try
        {
            Start(family); // The first time a film welcomes the child.
            var starts = Enumerable.Range(0, Starts).Select(_ => Start(family)).ToArray();
            Figure.Print("first picture", starts.Min(static start => start.Picture), "s", 0.5);
            Figure.Print("learning path can be used", starts.Min(static start => start.Path), "s", 2);
            Figure.Print("installed, with all lessons", (SizeOf("build/game") + SizeOf(Lessons) - SizeOf($"{Lessons}/shipped")) / 1e6, "MB", 250);
            Accompany(family, "games");
        }
        finally
        {
            Directory.Delete(family, recursive: true);
        }
    }

    /// <summary>Turns the pages of all picture books.</summary>
    public static void Read()
    {
        var family = Directory.CreateTempSubdirectory("kivo-bench").FullName;
        try
        {
            Start(family);
            Accompany(family, "books");
        }
        finally
        {
            Directory.Delete(family, recursive: true);
        }
    }

    private static void Accompany(string family, string purpose)
    {
        using var game = Launch(family, about =>
        {
            about.Environment["DOTNET_STARTUP_HOOKS"] = typeof(GameBench).Assembly.Location;
            about.Environment["KIVO_BENCH"] = purpose;
        });
        game.WaitForExit();
    }

    private static (double Picture, double Path) Start(string family)
    {
        using var game = Launch(family, static about => about.RedirectStandardError = true);
        Match found;
        do
        {
            found = Report().Match(game.StandardError.ReadLine() ?? throw new InvalidOperationException("The game ended before it was open."));
        }
        while (!found.Success);
        game.Kill(entireProcessTree: true);
        game.WaitForExit();
        return (Number(1), Number(2));

        double Number(int group) => double.Parse(found.Groups[group].Value, CultureInfo.InvariantCulture);
    }

    private static Process Launch(string family, Action<ProcessStartInfo> change)
    {
        var about = new ProcessStartInfo(Program, ["--content", Lessons, "--window", "1280x720", "--instant", "--data", family]);
        change(about);
        return Process.Start(about) ?? throw new InvalidOperationException("The game can't be started.");
    }

    private static double SizeOf(string folder) =>
        new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static file => (double)file.Length);

    [GeneratedRegex(@"first picture came after ([\d.]+) s\. The learning path opened after ([\d.]+) s")]
    private static partial Regex Report();
}
