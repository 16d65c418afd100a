using System.Globalization;
using App.Activities;
using App.Activities.Objects;
using App.Bootloader;
using App.Core.Bootloader;
using App.Loading;
using App.Start;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests;

/// <summary>
/// The real game against the real local service, played without window and waiting. It begins where the logo ends; run
/// on until the screen that a test is about.
/// </summary>
public class GameHarness : JudgedGame
{
    // The game takes pictures of itself to lie behind popups; nobody sees them, and large ones take time.
    private static readonly int[] Size = [.. (Environment.GetEnvironmentVariable("SIZE") ?? "480x270").Split('x').Select(static side => int.Parse(side, CultureInfo.InvariantCulture))];

    private const int MostTickets = 8;

    private readonly TestHome? _ownHome;

    /// <param name="home">Where the game runs. Without one it gets a home of its own, in which nobody played before.</param>
    /// <param name="isInstant">Without the questions to the parents.</param>
    /// <param name="change">Puts other devices in the place of the usual ones.</param>
    public GameHarness(TestHome? home = null, bool isInstant = true, Func<Devices, Devices>? change = null)
        : this(home ?? new TestHome(), home is null, isInstant, change)
    {
    }

    private GameHarness(TestHome home, bool ownsHome, bool isInstant, Func<Devices, Devices>? change)
        : base(devices => (change ?? (static same => same))(devices with { Folders = home.Folders, Window = ShownWindow.IsWanted ? new ShownWindow(devices.Window) : devices.Window }), Size[0], Size[1])
    {
        Home = home;
        _ownHome = ownsHome ? home : null;
        GameSetup.Register();
        GameSetup.Begin(BootScene.Name, new StartOptions { Servers = Task.FromResult(home.Servers), Family = Task.FromResult(home.Family), IsInstant = isInstant, HasTools = home.HasTools });
    }

    public TestHome Home { get; }

    /// <summary>Errors logged so far, but for the film of the first world, which the tests' lessons don't have.</summary>
    public IEnumerable<string> Faults => Errors.Select(static error => error.Text).Where(static text => !text.StartsWith("Can't find the file", StringComparison.Ordinal));

    /// <summary>
    /// The words that were asked for, and whether they were answered, as the service has heard of them. What went wrong comes back in later
    /// games: it has to be the word, not what the child has tapped.
    /// </summary>
    public IEnumerable<(string Word, bool IsRight)> ToldWords => Network.Sent.Where(static request => request.Url.Contains("RecordWordScore", StringComparison.Ordinal))
        .Select(static request => PsActivitySession.RecordWordScoreRequest.Parser.ParseFrom(request.Body)).Select(static score => (score.TargetWord.Split('_')[^1], score.IsCorrect));

    public void RunUntilScene(string name, double maxSeconds = 20) =>
        RunUntil(() => Scene.Active.Name == name, maxSeconds, $"the scene '{name}'");

    /// <summary>Waits until the loading screen is gone.</summary>
    public void Uncover()
    {
        RunUntil(static () => !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp(), 30, "the end of the loading screen");

        // It never just flashes up.
        Run(2);
    }

    /// <summary>Opens an activity of the tests' pack from the learning path.</summary>
    /// <param name="id">Its number in <c>pack/activities</c>.</param>
    /// <param name="kind">Its type, where the home has another pack.</param>
    /// <returns>What the activity has told the path so far: "back", "complete", "tickets".</returns>
    public IReadOnlyList<string> OpenActivity(int id, string? kind = null)
    {
        var (told, type) = (new List<string>(), kind ?? TestHome.KindOf(id));
        RunUntilScene("LearningPath_Japan", 60);
        GlobalContext.Need<Navigator>().PushNamed(type, new ActivityNavigationObject
        {
            ActivityId = id,
            ActivityType = type,
            EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
            OnBack = () => told.Add("back"),
            OnComplete = () => told.Add("complete"),
            OnTicketGet = _ => told.Add("tickets"),
        });
        RunUntil(static () => Scene.FindAll<Activity>().Any(), 20, $"the activity {id}");
        return told;
    }

    /// <summary>Goes on from the stars and from the tickets, which have to be real ones, until the activity's scene is left.</summary>
    public void TakeStarsAndTickets()
    {
        var activity = Find<Activity>();
        ClickWhenReady("Done");
        RunUntil(() => TryFind("Next") is not null, what: "the tickets");
        var earned = int.Parse(Find("Earned").Need<Label>().Text, CultureInfo.InvariantCulture);
        Assert.True(earned > 0, "The child earned no tickets: the service knows no session of this game, or no result.");
        Assert.True(earned <= MostTickets, $"No game earns {earned} tickets.");
        ClickWhenReady("Next");
        RunUntil(() => !activity.IsAlive, what: "the way back");
    }

    /// <summary>As large as on a usual screen.</summary>
    public override void SavePicture(string file)
    {
        Game.Devices.Window.Resize(4 * Size[0], 4 * Size[1], fullScreen: false);
        base.SavePicture(file);
        Game.Devices.Window.Resize(Size[0], Size[1], fullScreen: false);
    }

    public override void Dispose()
    {
        base.Dispose();
        _ownHome?.Dispose();
    }
}
