using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using App.Activities.Objects;
using App.Loading;
using App.Pressable.Scripts.Interfaces;
using Zerin.Navigation;
using Zerin.State;

namespace Zerin.Engine.Bench;

/// <summary>
/// Comes along into the real game. It opens one game after the other as the path does, moves the pointer, leaves again,
/// and measures meanwhile.
/// </summary>
internal sealed class Companion
{
    private const int ManyGames = 50;
    private const double SecondsToMeasure = 6;

    // The game tidies up four seconds after a page has come.
    private const double SecondsToSettle = 7;

    private const double SecondsUntilCalm = 11;

    private readonly CancellationToken _ct = Application.RunToken;
    private bool _isOpen;
    private bool _isPlaying = true;

    public Companion() => Log.Logged += entry => _isOpen |= entry.Text.EndsWith(" is open.", StringComparison.Ordinal);

    public async Task Play()
    {
        Loop.Forget(MovePointer());
        await Loop.Until(IsOnPath, _ct);
        await Loop.Seconds(SecondsToSettle, _ct);
        // A new world begins with a film.
        await Loop.Until(static () => !Game.Current.Videos.IsAnyPlaying, _ct);
        await Loop.Seconds(SecondsToSettle, _ct);
        Figure.Print("memory on the path", Megabytes(), "MB", 180);

        var kinds = OneOfEachKind();
        var opening = kinds.ToDictionary(static kind => kind, static _ => double.MaxValue);
        var costs = new Dictionary<(string, int), (double Percent, double Pictures, double Megabytes)>();
        var afterOneOfEach = 0.0;
        for (var count = 0; count < ManyGames; count++)
        {
            if (count == kinds.Count)
            {
                await Loop.Seconds(SecondsToSettle, _ct);
                afterOneOfEach = Megabytes();
            }

            var kind = kinds[count % kinds.Count];
            opening[kind] = Math.Min(opening[kind], await Open(kind));
            if (count < kinds.Count)
            {
                var (percent, pictures) = await Watch();
                costs[kind] = (percent, pictures, Megabytes());
            }

            await Leave();
        }

        await Loop.Seconds(SecondsToSettle, _ct);
        Figure.Print($"the same after {kinds.Count} games", afterOneOfEach, "MB", 180);
        Figure.Print($"the same after {ManyGames} games", Megabytes(), "MB", Math.Round(1.05 * afterOneOfEach));
        // By now the runtime no longer makes code quicker that it has seen often. Some seconds after the last touch half the pictures do.
        _isPlaying = false;
        await Loop.Seconds(SecondsUntilCalm, _ct);
        Figure.Print("processor while the path rests", (await Watch()).Percent, "%", 10);
        foreach (var kind in kinds)
        {
            var (percent, pictures, megabytes) = costs[kind];
            Figure.Print($"{kind.Type}: from the tap to the game", opening[kind], "s", 1);
            Figure.Print($"  processor, {pictures:0} pictures a second", percent, "%", 100);
            Figure.Print("  memory", megabytes, "MB", 230);
        }

        Application.Quit();
    }

    internal static bool IsOnPath() =>
        Scene.Active.Name.StartsWith("LearningPath_", StringComparison.Ordinal) && GlobalContext.Context.Find<ILoadingScreen>()?.IsFullLayoutUp() == false;

    /// <summary>Gives the seconds until it can be played.</summary>
    internal async Task<double> Open((string Type, int Id) game)
    {
        _isOpen = false;
        var tapped = Stopwatch.GetTimestamp();
        await GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT);
        GlobalContext.Need<Navigator>().PushNamed(game.Type, new ActivityNavigationObject
        {
            ActivityId = game.Id,
            ActivityType = game.Type,
            EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
        });
        await Loop.Until(() => _isOpen, _ct);
        return Stopwatch.GetElapsedTime(tapped).TotalSeconds;
    }

    internal async Task Leave()
    {
        await Loop.Until(static () => Scene.FindAll<IPressable>().Any(), _ct);
        Scene.FindAll<IPressable>().First().Press();
        await Loop.Until(IsOnPath, _ct);
        await Loop.Seconds(1, _ct);
    }

    /// <summary>
    /// What this process takes of a core, all its threads together. A second is one of the game: on a busy computer it lasts
    /// longer, and would look cheaper.
    /// </summary>
    private async Task<(double Percent, double Pictures)> Watch()
    {
        var (processor, pictures) = (Environment.CpuUsage.TotalTime, Game.Current.Pictures.ShownCount);
        await Loop.Seconds(SecondsToMeasure, _ct);
        return (
            100 * (Environment.CpuUsage.TotalTime - processor).TotalSeconds / SecondsToMeasure,
            (Game.Current.Pictures.ShownCount - pictures) / SecondsToMeasure);
    }

    /// <summary>For a player who has gone away fewer pictures are drawn.</summary>
    private async Task MovePointer()
    {
        while (_isPlaying)
        {
            await Loop.Seconds(1, _ct);
            Game.Current.Input.AddMove(new Vector2(960 + (40 * MathF.Sin((float)Time.Now)), 1000));
        }
    }

    private static double Megabytes() => File.ReadLines("/proc/self/smaps_rollup")
        .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Where(static words => words[0] == "Pss:")
        .Sum(static words => double.Parse(words[1], CultureInfo.InvariantCulture) / 1024);

    /// <summary>The first of each kind that the path comes to.</summary>
    internal static List<(string Type, int Id)> OneOfEachKind() => [.. GamesOfPath().DistinctBy(static game => game.Type)];

    internal static IEnumerable<int> NumbersOf(string kind) => GamesOfPath().Where(game => game.Type == kind).Select(static game => game.Id);

    private static List<(string Type, int Id)> GamesOfPath()
    {
        using var lessons = JsonDocument.Parse(File.ReadAllText($"{GameBench.Lessons}/lessons.json"));
        var numbers = lessons.RootElement.GetProperty("paths").EnumerateArray()
            .SelectMany(static path => path.GetProperty("units").EnumerateArray())
            .SelectMany(static unit => unit.GetProperty("lessons").EnumerateArray())
            .SelectMany(static lesson => lesson.GetProperty("activities").EnumerateArray())
            .Select(static number => number.GetInt32());
        return [.. numbers.Select(static number => (Type: TypeOf(number), number))];
    }

    private static string TypeOf(int number)
    {
        using var activity = JsonDocument.Parse(File.ReadAllText($"{GameBench.Lessons}/activities/{number}.json"));
        return activity.RootElement.GetProperty("type").GetString() ?? "";
    }
}
