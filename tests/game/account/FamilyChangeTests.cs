using App.Account;
using App.Activities.Frame;
using App.CoreServices.Identity;
using App.CoreServices.Webview;
using App.UI.Scripts;
using Google.Protobuf;
using Kivo.Api;
using Kivo.Tests.LearningPath;
using Kivo.Tests.Puzzles;
using Newtonsoft.Json.Linq;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Account;

/// <summary>The parents hide children on their page and bring them back, while one of them plays.</summary>
public sealed class FamilyChangeTests : IDisposable
{
    private readonly TestHome _home = new();
    private PathVisit _game;

    public FamilyChangeTests() => _game = new(_home);

    private static ProfileModel Family => GlobalContext.Need<AccountModel>().ProfileModel;

    public void Dispose()
    {
        _game.Dispose();
        _home.Dispose();
    }

    [Fact]
    public void Every_star_is_where_it_was_won_whoever_is_hidden_or_comes_back()
    {
        var group = GlobalContext.Need<AccountModel>().GroupUuid ?? "";
        var ids = new Dictionary<string, string> { ["Explorer"] = Family.ActiveProfileUuid! }; // A child plays.
        foreach (var name in new[] { "Mia", "Leo", "Ben" })
        {
            ids[name] = Await(Family.CreateChild(group, 1, new() { FirstName = name, Birthdate = "2019-07" }))!; // The service is well.
        }

        _game.PlayActivity();
        Change("hide", "Explorer");
        AssertPlays("Mia", place: 0);

        // On the town's map, whose bar names the child, too.
        _game.Click("Ticket town");
        _game.RunUntilScene("TicketTownMap");
        _game.Uncover();
        Change("hide", "Mia");
        AssertPlays("Leo", place: 0);

        // A game that has begun belongs to who plays it.
        _game.TapBubble();
        PuzzleChild.WaitForDrawer(_game);
        Change("show", "Explorer");
        Change("hide", "Leo");
        PuzzleChild.PlayToTheEnd(_game);
        AssertPlays("Explorer", place: 1);
        Assert.Equal([ids["Leo"]], PlayersOfGames().Skip(1)); // The second game was his, to its last report.
        _game.PlayActivity();

        // Where there is no browser, the page lies in the game itself.
        Change("hide", "Explorer", isInside: true);
        AssertPlays("Ben", place: 0);
        foreach (var name in ids.Keys)
        {
            Change("show", name);
        }

        AssertPlays("Ben", place: 0);
        _game.Dispose();
        _game = new(_home);
        AssertPlays("Ben", place: 0);
        Assert.Equal(["Explorer 6", "Mia 0", "Leo 3", "Ben 0"], ids.Select(child => $"{child.Key} {StarsOf(child.Value)}"));

        void Change(string what, string name, bool isInside = false)
        {
            Action comeBack = isInside ? new WebviewService().CloseFromEngine : () => _game.Focus(true);
            if (!isInside)
            {
                _game.Focus(false);
            }

            ParentsPage.Open(_game, what, ids[name]);
            comeBack();
            _game.Run(1);
        }
    }

    [Fact]
    public void Parents_who_look_at_the_help_find_a_hidden_child_again()
    {
        var group = GlobalContext.Need<AccountModel>().GroupUuid ?? "";
        Await(Family.CreateChild(group, 1, new() { FirstName = "Mia", Birthdate = "2019-07" }));
        var places = Await(GlobalContext.Need<IApi>().RequestProtobuf<AcResource.EnumerateResponse>("account_enumerate", Arguments.Empty));
        Loop.Forget(new WebviewService(new WebviewServiceArgs { ShowToolbar = true }).LoadRoute(new(places.ExternalUrls.ParentSectionUrl, false), false, ""));
        Follow("Hide Mia from the list", "Show Mia again, with all stars");
        _game.Key(Key.Down, seconds: 1);
        Follow("Help", "The game is silent.");
        _game.Key(Key.Down, seconds: 1);
        Follow("For parents", "Show Mia again, with all stars");
        Follow("Show Mia again, with all stars", "Hide Mia from the list");

        // The page before it was left with Mia hidden. It says what is true now, and hides nobody again.
        Follow("Back", "Hide Mia from the list");
        _game.Run(1);
        Assert.True(_game.Reads("Hide Mia from the list"));

        void Follow(string link, string next)
        {
            // The path behind it has some of these names, too.
            Node? part = null;
            _game.RunUntil(() => (part = Scene.FindAll<Button>().FirstOrDefault(button => button.Node.Name == link && button.Node.GetAbove<WebCard>() is not null)?.Node) is not null && _game.IsReady(part));
            _game.Click(part!); // It has just been found.
            _game.RunUntil(() => _game.Reads(next));
        }
    }

    [Fact]
    public void No_game_opens_for_a_child_that_is_hidden_while_the_clouds_close()
    {
        var explorer = Family.ActiveProfileUuid!; // A child plays.
        Await(Family.CreateChild(GlobalContext.Need<AccountModel>().GroupUuid ?? "", 1, new() { FirstName = "Mia", Birthdate = "2019-07" }));
        ParentsPage.Open(_game, "hide", explorer);
        _game.Run(0.5);
        _game.Click(_game.Bubble.Button.Node);
        _game.Focus(false);
        _game.Focus(true);

        // The answer comes while they close, however busy this computer is.
        for (var steps = 0; Family.ActiveProfileUuid == explorer && steps < 3000; steps++)
        {
            Thread.Sleep(1);
            _game.StepOnce(0.0001f);
        }

        _game.Run(3);
        AssertPlays("Mia", place: 0);
    }

    /// <summary>A link of the login page, or another computer's session, may come before the service has heard of a win.</summary>
    [Fact]
    public void What_was_won_waits_for_its_own_family()
    {
        var (child, identity, api) = (Family.ActiveProfileUuid!, GlobalContext.Need<IdentityModel>(), GlobalContext.Need<IApi>()); // A child plays.
        WinPost.Current.Keep(new Win
        {
            Child = child,
            ActivityId = 1,
            ActivityType = "PUZZLE",
            LessonId = "farm",
            Environment = PsActivityTicketing.LearningEnvironment.LearningPath,
            TicketingLevel = PsActivityTicketing.TicketingLevel.High,
            CostToPlay = 0,
            Session = "lost with a part of the data",
            Stars = 3,
            Score = 1,
        });
        var own = identity.Token;
        identity.Token = Await(GlobalContext.Need<AccountModel>().CreateDefaultAccount("neighbour"));
        SendWins();
        identity.Token = own;
        Assert.Equal(0, StarsOf(child));
        var tickets = Family.ActiveProfile!.TicketsCount; // A child plays.
        SendWins();
        SendWins();
        Assert.Equal((3, tickets + 8), (StarsOf(child), Family.ActiveProfile.TicketsCount));

        void SendWins()
        {
            var sending = WinPost.Current.SendLeft(api, Family, CancellationToken.None);
            _game.RunUntil(() => sending.IsCompleted, what: "the end of the post");
        }
    }

    /// <summary>Those whom the reports of the games name, in the order of their games.</summary>
    private IEnumerable<string> PlayersOfGames()
    {
        _game.Focus(false); // Sends what waits.
        _game.Focus(true);
        _game.Run(1);
        return File.ReadLines(Path.Combine(_home.DataFolder, "events.jsonl")).Select(JObject.Parse)
            .Where(static report => $"{report["event_type"]}".StartsWith("activity.session.", StringComparison.Ordinal))
            .Select(static report => $"{report["event_user"]!["profile_uuid"]}").Distinct(); // Each report names somebody.
    }

    private void AssertPlays(string name, int place)
    {
        _game.Arrive();
        Assert.Equal(name, _game.Find<TicketReadout>().NameLabel.Text);
        Assert.Equal(name, Family.ActiveProfile?.ProfileDetails.FirstName);
        Assert.Equal(place, GlobalContext.Need<App.LearningPath.Scripts.LearningPathModel>().Activities["farm"].FindIndex(static activity => !activity.Node.IsCompleted));
    }

    private int StarsOf(string child)
    {
        var request = new PsLesson.GetProgressRequest { ProfileUuid = child, LessonIds = { "farm" }, IncludeStarsEarned = true };
        var reply = Await(GlobalContext.Need<IApi>().RequestProtobuf<PsLesson.GetProgressResponse>("progress_get", request.ToByteArray()));
        return reply.Lessons["farm"].Nodes.Activity.Sum(static activity => activity.StarsEarned);
    }

    private T Await<T>(Task<T> task)
    {
        _game.RunUntil(() => task.IsCompleted, what: "the end of the call");
        return task.GetAwaiter().GetResult();
    }
}
