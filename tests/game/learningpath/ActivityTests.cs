using App.Account;
using App.Activities.Frame;
using App.Activities.Frame.ScoreScreen;
using App.Activities.Objects;
using App.AppFlowActions;
using App.BackBttn;
using App.ErrorHandler.Scripts.Interface;
using App.Loading;
using Kivo.Api;
using Kivo.Server;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

namespace Kivo.Tests.LearningPath;

/// <summary>A game in the frame of all activities, opened from a launcher that writes down what it is told.</summary>
public sealed class ActivityTests : IDisposable
{
    private const string Launcher = "Launcher";

    private readonly SlowDisk _disk = new();
    private readonly TestGame.Plan _plan = new();
    private GameHarness _game;
    private readonly List<string> _told = [];
    private readonly int _pages;

    public ActivityTests()
    {
        _game = Start();
        Scene.Register(Launcher, static () => [new Node("Here", new Arrival())]);
        Scene.Register(TestGame.Name, () => [new Node("Game", new TestGame { Planned = _plan })]);
        _game.RunUntilScene("LearningPath_Japan");
        Navigator.Push(new SceneNavigationItem(Launcher));
        _game.RunUntil(static () => IsBack);
        _pages = Navigator.Count;
    }

    private static Navigator Navigator => GlobalContext.Need<Navigator>();

    private static bool IsBack => Scene.Active.Name == Launcher && !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp();

    private static ProfileModel Family => GlobalContext.Need<AccountModel>().ProfileModel;

    private static int Tickets => Family.ActiveProfile!.TicketsCount;

    public void Dispose()
    {
        _disk.GoOn();
        _game.Dispose();
        _disk.Dispose();
    }

    [Fact]
    public void A_game_that_was_won_earns_stars_and_tickets_and_leads_back()
    {
        Open();
        _game.RunUntil(() => _game.TryFind("Done") is not null, 10, "the checkmark");
        Assert.Equal(3, ((StarParade)_game.Find("Stars")).Lit);

        _game.ClickWhenReady("Done");
        _game.RunUntil(() => _game.TryFind("Next") is not null, 10, "the tickets");
        Assert.Equal($"tickets {Tickets + int.Parse(_game.Find("Earned").Need<Label>().Text)}", Assert.Single(_told));
        _game.Run(1);
        _game.Click("Next");
        _game.Click("Next");

        _game.RunUntil(static () => IsBack);
        Assert.Equal("complete", _told[^1]);
        Assert.Equal(_pages, Navigator.Count);
    }

    [Fact]
    public void Whoever_rests_on_the_score_screen_hears_how_to_go_on_and_can_ask_for_it()
    {
        Open();
        _game.RunUntil(() => _game.TryFind("Done") is not null, 10, "the checkmark");
        _game.Run(3);
        Assert.False(IsHeard(TaskVoice.TapGreen));
        _game.RunUntil(() => IsHeard(TaskVoice.TapGreen), 12, "the first reminder");
        _game.Run(3);
        _game.RunUntil(() => IsHeard(TaskVoice.TapGreen), 12, "the second reminder");
        _game.Run(3);

        _game.Click("Hear again");
        _game.Run(0.1);
        Assert.True(IsHeard(TaskVoice.TapGreen));

        _game.Click("Done");
        _game.Run(0.1);
        Assert.False(IsHeard(TaskVoice.TapGreen)); // There is none any more.
    }

    [Fact]
    public void A_game_that_forgets_to_begin_its_session_earns_the_same()
    {
        _plan.ForgetsSession = true;
        var tickets = Tickets;
        Open();
        _game.TakeStarsAndTickets();
        Assert.Equal([$"tickets {tickets + 8}", "complete"], _told);
        Assert.Equal(1, Sent("ActivitySession/Start"));
    }

    [Theory]
    [InlineData("ActivitySession/Start", "the session is refused")]
    [InlineData("ActivitySession/End", "the result is refused")]
    public void Whatever_fails_the_child_comes_back(string refusedCall, string what)
    {
        _game.Home.Service.Troubles.Add(new Trouble { At = refusedCall, RefusalCode = 1 });
        Open();

        _game.RunUntil(() => _game.Reads("Something went wrong."), 10, what);
        _game.ClickWhenReady("Answer");
        _game.RunUntil(
            () =>
            {
                if (_game.TryFind("Done") is { } done && _game.IsReady(done))
                {
                    _game.Click(done);
                }

                return IsBack;
            },
            10,
            what);
        Assert.Empty(_told);
        Assert.Equal(_pages, Navigator.Count);
    }

    /// <summary>Else the path would end there, at every try.</summary>
    [Theory]
    [InlineData("GetContent")]
    [InlineData("")]
    public void A_game_that_can_not_be_played_is_passed_over(string refusedCall)
    {
        _game.Home.Service.Troubles.Add(new Trouble { At = refusedCall.Length > 0 ? refusedCall : "nothing", RefusalCode = 1 });
        _plan.Prepare = refusedCall.Length > 0 ? static () => { } : static () => throw new InvalidOperationException("A picture is missing.");
        Open();

        _game.RunUntil(static () => IsBack, 10);
        _game.Run(1);
        Assert.Equal(["complete"], _told);
        Assert.False(_game.Reads("Something went wrong."));
        Assert.Equal(1, Sent("Activity/Skip"));
    }

    /// <summary>No child sits behind the spinner for longer than ten seconds, and its stars arrive when somebody answers again.</summary>
    [Fact]
    public void A_service_that_hangs_keeps_nobody_and_hears_later_what_was_won()
    {
        _game.Home.Service.Troubles.Add(new Trouble { At = "ActivitySession/End", Delay = TimeSpan.FromMinutes(5) });
        var tickets = Tickets;
        Open();
        _game.ClickWhenReady("Done");
        _game.RunUntil(static () => IsBack, 10, "the way back");
        Assert.Equal(["complete"], _told);
        Assert.False(_game.Reads("can't reach"));

        _game.Home.Service.Troubles.Clear();
        _game.RunUntil(() => _told.Contains($"tickets {tickets + 8}"), 90, "the tickets");
    }

    [Fact]
    public void What_is_on_its_way_is_not_sent_a_second_time()
    {
        _plan.ForgetsSession = true;
        _game.Network.Delay("ActivitySession/", 0.2);
        var tickets = Tickets;
        Open();
        _game.RunUntil(() => Sent("ActivitySession/Start") > 0);
        Loop.Forget(WinPost.Current.SendLeft(GlobalContext.Need<IApi>(), Family, CancellationToken.None));
        _game.RunUntil(() => Sent("ActivitySession/End") > 0);
        Assert.DoesNotContain("\"Session\":\"\"", _disk.ReadText(Assert.Single(_disk.List("wins"))), StringComparison.Ordinal); // Nor after a power cut.
        _game.ClickWhenReady("Done");
        _game.ClickWhenReady("Next", 20);
        _game.RunUntil(static () => IsBack);
        _game.RunUntilStill();
        Assert.Equal([$"tickets {tickets + 8}", "complete"], _told);
        Assert.Equal((1, 1), (Sent("ActivitySession/Start"), Sent("ActivitySession/End")));
    }

    [Fact]
    public void No_star_is_seen_before_the_disk_has_it()
    {
        _disk.Hang();
        Open();
        _game.RunUntil(() => _game.TryFind("Stars") is not null, 10, "the score screen");
        _game.Run(2);
        var stars = (StarParade)_game.Find("Stars");
        Assert.Equal(0, stars.Lit);
        _disk.GoOn();
        _game.RunUntil(() => stars.Lit == 3, 2, "the stars");
    }

    /// <summary>Neither among those of today, nor among those that an earlier version has left.</summary>
    [Fact]
    public void A_win_that_can_not_be_read_is_told_and_costs_no_other()
    {
        var (id, tickets) = (Guid.NewGuid(), Tickets);
        Preferences.SetString("wins_to_send", $$"""[{ "Id": "broken" }, {{Win(Guid.NewGuid())}}]""");
        _disk.WriteText("wins/damaged.json", "{ \"damaged");
        _disk.WriteText($"wins/{id}.json", Win(id));
        _disk.IsFull = true;
        _ = new WinPost();
        _game.Run(1);
        Assert.True(Preferences.HasKey("wins_to_send")); // They have no other place yet.
        _disk.IsFull = false;
        Loop.Forget(new WinPost().SendLeft(GlobalContext.Need<IApi>(), Family, CancellationToken.None));
        _game.RunUntil(() => Tickets == tickets + 16, what: "those that can be read");
        _game.RunUntil(() => Preferences.GetString("wins_to_send").Length == 0 && _disk.List("wins") is ["wins/damaged.json-unreadable"], what: "the end of both");
        Assert.All(["broken", "damaged"], word => Assert.Contains(_game.Errors, error => error.Text.Contains(word, StringComparison.Ordinal)));

        static string Win(Guid id) =>
            $$"""{ "Id": "{{id}}", "Child": "{{Family.ActiveProfileUuid}}", "ActivityId": 1, "ActivityType": "", "LessonId": "farm", "Environment": 1, "TicketingLevel": 1, "CostToPlay": 0, "Session": "", "Stars": 3, "Score": 1 }""";
    }

    [Fact]
    public void What_an_earlier_version_has_left_outlives_a_start_that_can_not_read_it()
    {
        Preferences.SetString("wins_to_send", "[]");
        _game.Dispose();
        _disk.HidesPreferences = true;
        _game = Start();
        _game.RunUntilScene("LearningPath_Japan");
        _disk.HidesPreferences = false;
        Assert.DoesNotContain("\"wins_to_send\":null", _disk.ReadText("preferences.jsonl"), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("ActivitySession/Start")]
    [InlineData("ActivitySession/End")]
    public void A_service_that_is_gone_for_some_seconds_costs_no_child_its_game(string lostCall)
    {
        const int MoreThanOneCallTries = 14;
        _game.Home.Service.Troubles.Add(new Trouble { At = lostCall, LosesReply = true, Times = MoreThanOneCallTries });
        var tickets = Tickets;
        Open();
        _game.ClickWhenReady("Done");
        _game.ClickWhenReady("Next", 20);
        _game.RunUntil(static () => IsBack);
        Assert.Equal([$"tickets {tickets + 8}", "complete"], _told);
    }

    [Fact]
    public void A_game_that_fails_when_its_result_is_known_counts_as_played()
    {
        _plan.Thank = static () => throw new InvalidOperationException("The tickets can't be shown.");
        Open();
        _game.ClickWhenReady("Done");
        _game.RunUntil(static () => IsBack);
        Assert.Equal("complete", _told[^1]);
    }

    /// <summary>Whatever ends the second try, the stars of the first one were seen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_fails_in_a_second_try_keeps_the_stars_of_the_first(bool isServiceToBlame)
    {
        _plan.TryAgain = () => throw (isServiceToBlame ? new TimeoutException("Nobody answers.") : new InvalidOperationException("A picture is missing."));
        var tickets = Tickets;
        Open();
        _game.ClickWhenReady("Done");
        _game.RunUntil(static () => IsBack);
        _game.RunUntilStill();
        Assert.Equal(["complete", $"tickets {tickets + 8}"], _told.Order());
        Assert.Equal((1, 0), (Sent("ActivitySession/End"), Sent("Activity/Skip")));
    }

    [Fact]
    public void A_game_that_leads_back_in_the_step_in_which_everything_begins_again_does_no_harm()
    {
        var way = new WayBack(Navigator, GlobalContext.Need<ILoadingScreen>(), GlobalContext.Need<IErrorHandlerService>());
        AppFlowActions.RestartApp();
        way.GoBack();
        _game.RunUntilScene("LearningPath_Japan", 30);
    }

    /// <summary>A login link may come in any step, and what the game still waits for is cancelled before its scene has gone.</summary>
    [Fact]
    public void A_game_that_loads_when_everything_begins_again_is_not_passed_over()
    {
        _plan.Prepare = static () =>
        {
            AppFlowActions.RestartApp();
            throw new OperationCanceledException();
        };
        Open();
        _game.RunUntilScene("LearningPath_Japan", 30);
        _game.Run(1);
        Assert.Empty(_told);
        Assert.Equal(0, Sent("Activity/Skip"));
    }

    [Fact]
    public void Back_leaves_once_and_a_game_that_has_reported_its_result_counts_as_played()
    {
        Open();
        _game.RunUntil(() => _game.TryFind("Back") is not null, 10, "the back button");
        _game.Find<AsyncBackButton>().Press();
        _game.Find<AsyncBackButton>().Press();
        _game.RunUntil(static () => IsBack);

        Open();
        _game.RunUntil(() => _game.TryFind("Done") is not null, 10, "the checkmark");
        _game.Run(1);
        _game.Click("Done");
        _game.Find<AsyncBackButton>().Press();
        _game.RunUntil(static () => IsBack);
        _game.Run(2);

        Assert.Equal(["back", "complete"], _told.Where(static told => !told.StartsWith("tickets", StringComparison.Ordinal)));
        Assert.Equal(_pages, Navigator.Count);
    }

    [Fact]
    public void An_end_waits_for_its_session_and_each_call_counts_once_a_second()
    {
        _game.Home.Service.Troubles.Add(new Trouble { At = "ActivitySession/Start", Delay = TimeSpan.FromSeconds(0.2) });
        Open();
        _game.RunUntil(() => Sent("ActivitySession/Start") > 0);
        var session = _game.Find<TestGame>().Model;

        Loop.Forget(session.GetActivityStartResponse());
        _game.RunUntil(() => Sent("ActivitySession/End") > 0, 10, "the end");
        Loop.Forget(session.GetActivityEndResponse(2, 0.7f));
        _game.RunUntil(() => session.EndResponse is not null, 10, "the answer");

        Assert.Equal((1, 1), (Sent("ActivitySession/Start"), Sent("ActivitySession/End")));
        Assert.True(session.Tickets.CurrencyAmount > 0);
    }

    private bool IsHeard(string line) => _game.Sounds.Any(sound => sound.Clip == line);

    private int Sent(string call) => _game.Network.Sent.Count(sent => sent.Url.Contains(call, StringComparison.Ordinal));

    private GameHarness Start() => new(change: devices => devices with { Folders = devices.Folders with { Persistent = _disk } });

    private void Open()
    {
        Navigator.Push(new SceneNavigationItem(TestGame.Name), new ActivityNavigationObject
        {
            ActivityId = 1,
            ActivityType = "PUZZLE_JIGSAW",
            LessonId = "farm",
            EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
            OnBack = () => _told.Add("back"),
            OnComplete = () => _told.Add("complete"),
            OnTicketGet = total => _told.Add($"tickets {total}"),
        });
        _game.RunUntilScene(TestGame.Name);
    }

    private sealed class Arrival : Component
    {
        protected override void OnStart() => Loop.Forget(GlobalContext.Need<ILoadingScreen>().HideFull());
    }

    /// <summary>Takes as long for what was won as a test likes.</summary>
    private sealed class SlowDisk : Folder, IDisposable
    {
        private readonly MemoryFolder _files = new();
        private readonly ManualResetEventSlim _isWell = new(true);

        public void Hang() => _isWell.Reset();

        public void GoOn() => _isWell.Set();

        /// <summary>They can still be written to.</summary>
        public bool HidesPreferences { get; set; }

        public bool IsFull { get; set; }

        public override void Write(string name, ReadOnlySpan<byte> bytes)
        {
            if (name.StartsWith("wins/", StringComparison.Ordinal))
            {
                _isWell.Wait();
                if (IsFull)
                {
                    throw new IOException("There is no room.");
                }
            }

            _files.Write(name, bytes);
        }

        public override bool Exists(string name) => _files.Exists(name);

        public override byte[]? Read(string name) =>
            HidesPreferences && name.StartsWith("preferences", StringComparison.Ordinal) ? throw new IOException("Another program holds them.") : _files.Read(name);

        public override void AppendText(string name, string text) => _files.AppendText(name, text);

        public override void Move(string from, string to) => _files.Move(from, to);

        public override void Delete(string name) => _files.Delete(name);

        public override IReadOnlyList<string> List(string below = "") => _files.List(below);

        public void Dispose() => _isWell.Dispose();
    }
}
