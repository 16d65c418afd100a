using System.Diagnostics;
using System.Globalization;
using App.LearningPath.Scripts;
using Kivo.Tests.LearningPath;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Play;

/// <summary>
/// The computer is switched off in the middle of things, again and again: a second process plays, and is killed at random
/// moments. More of them, and others: <c>KILLS=20 SEED=3 ./test switched_off</c>.
/// </summary>
public sealed class SwitchedOffTests
{
    private const string HomeVariable = "SWITCHED_OFF_HOME";
    private const int StartMs = 2500;
    private const int LongestPlayMs = 800; // All there is takes little longer.

    [Fact]
    public void A_child_whose_game_is_switched_off_at_any_moment_finds_everything_again()
    {
        var random = new Random(Number("SEED", 1));
        var kills = Number("KILLS", 2);
        while (kills > 0)
        {
            var home = Directory.CreateTempSubdirectory("switched-off").FullName;
            while (kills > 0 && PlaysUntilKilled(home, random))
            {
                kills--;
                AssertNothingIsLost(home);
            }

            AssertNothingIsLost(home);
            Directory.Delete(home, recursive: true);
        }
    }

    /// <summary>Not for itself: the game that is killed. Plays all there is, and writes down what the child has seen.</summary>
    [Fact(Explicit = true)]
    public void Somebody_plays()
    {
        var folder = Environment.GetEnvironmentVariable(HomeVariable) ?? throw new InvalidOperationException($"{HomeVariable} names no folder.");
        using var home = new TestHome(folder);
        using var path = new PathVisit(home);
        var diary = new Diary { Home = folder };
        var desk = new Node("Diary", diary);
        desk.SetParent(null);
        Scene.KeepAcrossLoads(desk);
        while (true)
        {
            // The stars come a little later than the path.
            path.RunUntil(static () => Seen.Now() is var seen && seen.Stars >= seen.Activities, 20, "the stars of what was played");
            diary.Write(Seen.Now());
            var unit = GlobalContext.Need<LearningPathModel>();
            if (path.WaitingChest is not null)
            {
                var chests = Seen.Now().Chests;
                path.Run(seconds: 1); // The loading screen still moves away.
                path.OpenChest();
                path.RunUntil(() => Seen.Now().Chests > chests && path.Find<LearningPathGame>().IsInputAllowed, 30, "the chest to open");
            }
            else if (!unit.AllActivitiesComplete)
            {
                path.PlayActivity();
            }
            else if (!unit.IsOnLastUnit)
            {
                GoToNextWorld(path);
            }
            else
            {
                return;
            }
        }
    }

    private static void GoToNextWorld(PathVisit path)
    {
        var world = path.World;
        path.RunUntil(() => path.OpenPortal is not null, 20, "the portal");
        path.Run(seconds: 3);
        path.Click(path.OpenPortal!.Node); // It has come.
        path.RunUntil(() => path.World != world, 30, "the next world");
        path.Arrive();
    }

    /// <summary>False when the child had played everything before.</summary>
    private static bool PlaysUntilKilled(string home, Random random)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["--explicit", "only", "--filter-method", $"*{nameof(Somebody_plays)}"]) // It is a program of its own.
        {
            Environment =
            {
                [HomeVariable] = home,
                ["DOTNET_TC_CallCountThreshold"] = "3000", // It lives for seconds: to make its code faster doesn't pay.
            },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        var seenBefore = Diary.Read(home).Length;
        using var game = Process.Start(start)!; // Never null without a shell.
        var (said, complaints) = (game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        var isKilledWhilePlaying = random.Next(4) > 0;
        while (isKilledWhilePlaying && Diary.Read(home).Length == seenBefore && !game.WaitForExit(20))
        {
            // The path has not opened yet.
        }

        if (game.WaitForExit(random.Next(isKilledWhilePlaying ? LongestPlayMs : StartMs)))
        {
            Assert.True(game.ExitCode == 0, $"The game ended by itself.\n{said.Result}\n{complaints.Result}");
            return false;
        }

        game.Kill(entireProcessTree: true);
        game.WaitForExit();
        return true;
    }

    private static void AssertNothingIsLost(string home)
    {
        var seen = Diary.Read(home);
        Assert.All(seen.Zip(seen.Skip(1)), static pair => Assert.True(pair.Second.HasAllOf(pair.First), $"There was {pair.First}, and then only {pair.Second}."));
    }

    private static int Number(string variable, int otherwise) =>
        Environment.GetEnvironmentVariable(variable) is { } number ? int.Parse(number, CultureInfo.InvariantCulture) : otherwise;

    /// <summary>What the child has seen, through all lives of the game. Tickets stand there as soon as the game hears of them.</summary>
    private sealed class Diary : Component
    {
        private Seen? _last;

        public required string Home { get; init; }

        public static Seen[] Read(string home) =>
            File.Exists(FileOf(home)) ? [.. File.ReadAllLines(FileOf(home)).Select(Seen.Parse)] : [];

        public void Write(Seen seen)
        {
            if (seen != _last)
            {
                _last = seen;
                File.AppendAllText(FileOf(Home), seen.ToLine() + "\n");
            }
        }

        protected override void OnUpdate()
        {
            if (_last is not null && Seen.TicketsNow is { } tickets)
            {
                Write(_last with { Tickets = tickets });
            }
        }

        private static string FileOf(string home) => Path.Combine(home, "seen");
    }
}
