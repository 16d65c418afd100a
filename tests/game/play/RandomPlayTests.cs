using System.Globalization;
using App.Account;
using App.Activities;
using App.Bootloader;
using App.Loading;
using Kivo.Server;
using Microsoft.Data.Sqlite;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Play;

/// <summary>
/// A child who taps everywhere, on a computer that is switched off in the middle of things, with a service that is slow,
/// refuses and loses answers. Other children than the two of every day: <c>SEEDS="3 4 5" ./test impatient</c>. The same in
/// a real window: scripts/play-at-random.
/// </summary>
public sealed class RandomPlayTests
{
    private const int Starts = 4;
    private const int DeedsAStart = 200;
    private const int DeedsInActivity = 150;

    /// <summary>So begins what the engine logs where nobody else caught an error.</summary>
    private const string Unhandled = "An error ended";

    // Some have bars beside the picture, above it, or none.
    private static readonly (int, int)[] Windows = [(480, 270), (500, 500), (640, 270), (427, 240)];

    private static readonly Trouble[] BadLuck =
    [
        new() { Delay = TimeSpan.FromMilliseconds(100), Times = 20 },
        new() { Status = 503, Times = 2 },
        new() { Status = 503, Times = 15 }, // More than the game tries: it has to say so, and to find back.
        new() { At = "/ws/", LosesReply = true, Times = 1 },
        new() { At = "/content/", Status = 404, Times = 3 },
    ];

    public static TheoryData<int> Seeds =>
        [.. (Environment.GetEnvironmentVariable("SEEDS") ?? "1 2").Split(' ').Select(static seed => int.Parse(seed, CultureInfo.InvariantCulture))];

    /// <summary>All but the one whose film is gone: the game rightly tells of that.</summary>
    public static TheoryData<int> Activities => [.. TestHome.Activities.Where(static id => id != 3001)];

    [Theory]
    [MemberData(nameof(Activities))]
    public void An_impatient_child_never_upsets_a_game(int id)
    {
        using var game = new GameHarness { ComparesPictures = true };
        var random = new Random(id);
        var child = new ImpatientChild(game, random);
        for (var deed = 0; deed < DeedsInActivity;)
        {
            var (width, height) = Windows[random.Next(Windows.Length)];
            game.Game.Devices.Window.Resize(width, height, fullScreen: false);
            // It often leaves by the back button.
            game.OpenActivity(id);
            for (var activity = game.Find<Activity>(); activity.IsAlive && deed < DeedsInActivity; deed++)
            {
                child.Play(1);
            }
        }

        Assert.Empty(game.Errors);
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Nothing_stops_an_impatient_child_and_nothing_earned_is_lost(int seed)
    {
        var random = new Random(seed);
        using var home = new TestHome();
        IReadOnlyDictionary<string, int> earned = new Dictionary<string, int>();
        for (var start = 0; start < Starts; start++)
        {
            using var game = new GameHarness(home);
            var child = new ImpatientChild(game, random);
            game.RunUntil(static () => Scene.Active.Name != BootScene.Name && !IsLoading(), 60, "the first screen");
            var price = PriceOfLastGame(home);
            Assert.All(earned, had => Assert.InRange(Tickets().GetValueOrDefault(had.Key), had.Value - price, int.MaxValue));
            for (var deed = 0; deed < DeedsAStart; deed += 50)
            {
                home.Service.Troubles.Add(BadLuck[random.Next(BadLuck.Length)]);
                child.Play(50);
            }

            Assert.Empty(game.Errors.Where(IsUnhandled).Select(static error => $"{error.Text}\n{error.Stack}"));
            earned = Tickets();
            home.Service.Troubles.Clear();
        }
    }

    // A flow may end with its request: then the player is told and can begin again.
    private static bool IsUnhandled(LogEntry error) =>
        error.Text.StartsWith(Unhandled, StringComparison.Ordinal) && !error.Stack.StartsWith("Kivo.Api.", StringComparison.Ordinal);

    /// <summary>In town it is paid when the game begins, and the purse on the screen hears of it when it has ended.</summary>
    private static long PriceOfLastGame(TestHome home)
    {
        using var data = new SqliteConnection($"Data Source={Path.Combine(home.DataFolder, "family.db")};Mode=ReadOnly;Pooling=False");
        data.Open();
        using var command = data.CreateCommand();
        command.CommandText = "SELECT price FROM plays ORDER BY number DESC LIMIT 1";
        return (long?)command.ExecuteScalar() ?? 0;
    }

    private static bool IsLoading() => GlobalContext.Context.Find<ILoadingScreen>()?.IsFullLayoutUp() != false;

    private static Dictionary<string, int> Tickets() => GlobalContext.Context.Find<AccountModel>()?.ProfileModel.ChildProfiles
        .ToDictionary(static child => child.ProfileUuid, static child => child.TicketsCount) ?? [];
}
