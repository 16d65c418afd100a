using Analytics.Scripts.Events.OptionsMenu;
using Analytics.Scripts.Events.Videos;
using App.BackBttn;
using Kivo.Analytics;
using Kivo.Analytics.Events.Activities;
using Kivo.Server;
using Kivo.Tests.LearningPath;
using Kivo.Tests.Puzzles;
using Kivo.Tests.Services;
using Kivo.Tests.Understanding;
using Kivo.Tests.WordGames;
using Newtonsoft.Json.Linq;
using Zerin.Engine;
using Zerin.Navigation.Items;

namespace Kivo.Tests.Analytics;

public sealed class AnalyticServiceTests : IDisposable
{
    private const int WordsOfTheHardWay = 3;

    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    /// <summary>The names are an agreement with the server. To renew the file, delete its lines and copy what the test found.</summary>
    [Fact]
    public void Every_event_keeps_its_name_and_its_members()
    {
        using var game = new ServiceFixture(_home);
        var service = Start(game);

        LogEverything(service);
        game.Quit();

        var found = ReadEvents().Select(static e =>
            $"{e["event_type"]} {Text(e["data"])}{(e["data_custom"] is { } custom ? $" {Text(custom)}" : "")}");
        Assert.Equal(File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "analytics", "events.txt")), found);

        static string Text(JToken? token) => token?.ToString(Newtonsoft.Json.Formatting.None) ?? "";
    }

    [Fact]
    public void The_envelope_says_when_where_and_by_whom()
    {
        using var game = new ServiceFixture(_home);
        var service = Start(game);
        service.LogAreaChanged(new NavigationInfo("empty Id", "empty page", "LoginScene", "LoginScene", "navigator"));
        service.SetAccountInfo("account", "product");
        service.SetUserId("mia");
        service.SetApiData(game.Api, game.Endpoints);
        service.Start();
        service.LogPopupOpen("hello");

        game.Run(seconds: 5);

        var events = ReadEvents();
        Assert.Equal("""{"account_uuid":null,"profile_uuid":null,"user_to_product_uuid":null}""", events[0]["event_user"]!.ToString(Newtonsoft.Json.Formatting.None));
        Assert.Equal("""{"account_uuid":"account","profile_uuid":"mia","user_to_product_uuid":"product"}""", events[1]["event_user"]!.ToString(Newtonsoft.Json.Formatting.None));
        Assert.Equal(
            "specversion event_type source source_version device_id timestamp data log_uuid pipeline_context event_user",
            string.Join(" ", events[0].Properties().Select(static member => member.Name).Take(10)));
        Assert.Equal("desktop", events[0]["pipeline_context"]!["client"]!["form_factor"]);
    }

    [Fact]
    public void A_first_start_is_told_in_its_order()
    {
        using var game = new GameHarness(_home);
        game.RunUntilScene("Onboarding");

        game.Quit();

        var events = ReadEvents();
        Assert.Equal(["app.properties", "account.login", "area.change"], events.Take(3).Select(static e => (string?)e["event_type"]));
        Assert.Equal(events.Length, events.Select(static e => e["log_uuid"]).Distinct().Count());
        Assert.NotNull((string?)events[2]["event_user"]!["account_uuid"]);
    }

    [Fact]
    public void An_activity_is_told_from_its_start_to_its_stars_and_the_next_one_is_left_with_the_game()
    {
        using var path = new PathVisit(_home);
        path.PlayActivity();
        path.TapBubble();
        path.RunUntilScene("PuzzleGame");
        PuzzleChild.WaitForDrawer(path);

        path.Quit();

        // On a busy computer a batch may overtake the one before.
        var events = ReadEvents().Where(static e => e["data"]!["activity_session_uuid"] is not null)
            .OrderBy(static e => (long?)e["timestamp"]).ToArray();
        Assert.Equal(
            ["start", "complete", "stars", "rating", "start", "cancel", "rating"],
            events.Select(static e => ((string?)e["event_type"])!["activity.session.".Length..]));
        Assert.Equal([4, 3], events.GroupBy(static e => (string?)e["data"]!["activity_session_uuid"]).Select(Enumerable.Count));
    }

    [Fact]
    public void Who_leaves_the_stars_by_the_arrow_has_won_all_the_same()
    {
        using var game = new GameHarness(_home);
        game.OpenActivity(4400);
        var child = new MoleChild();
        game.RunUntil(
            () =>
            {
                child.Use(game);
                return game.TryFind("Done") is not null;
            },
            120,
            "the stars");
        game.Find<AsyncBackButton>().Press();
        game.RunUntilScene("LearningPath_Japan");
        game.Run(2);

        game.Quit();

        var events = ReadEvents().ToLookup(static e => (string?)e["event_type"], static e => e["data"]!);
        Assert.Single(events["activity.session.rating"]);
        Assert.Single(events["currency.source"]);
        Assert.All(events["activity.question.present"], static question => Assert.Equal("word_tapper", question["question_type"]));
        Assert.Empty(events["activity.session.cancel"]);
    }

    [Fact]
    public void Parents_read_which_words_were_caught_and_how_many_stars_of_how_many_that_was_worth()
    {
        using var game = new GameHarness(_home);
        game.OpenActivity(4401);
        MoleChild.Catch(game, right: false);
        for (var word = 1; word < WordsOfTheHardWay; word++)
        {
            MoleChild.Catch(game);
        }

        game.RunUntil(() => game.TryFind("Done") is not null, 40, "the stars");
        game.Find<AsyncBackButton>().Press();
        game.RunUntilScene("LearningPath_Japan");
        game.Run(2);
        game.Quit();

        Assert.Equal(Enumerable.Range(0, WordsOfTheHardWay).Select(static word => word > 0), game.ToldWords.Select(static word => word.IsRight));
        var events = ReadEvents().ToLookup(static e => (string?)e["event_type"], static e => e["data"]!);
        Assert.All(events["activity.session.stars"], static stars => Assert.Equal((2, 3), ((int)stars["stars_earned"]!, (int)stars["max_earnable"]!)));
        Assert.All(events["activity.session.rating"], static rating =>
            Assert.Equal((WordsOfTheHardWay - 1, WordsOfTheHardWay), ((int)rating["earned_rating"]!, (int)rating["max_rating"]!)));
        Assert.NotEmpty(events["activity.session.stars"]);
        Assert.NotEmpty(events["activity.session.rating"]);
    }

    [Theory]
    [InlineData("cow", 3)]
    [InlineData("pig", 2)]
    public void Who_leaves_in_the_middle_is_told_of_with_the_stars_so_far(string firstAnswer, int stars)
    {
        using var game = new GameHarness(_home);
        game.OpenActivity(3600);
        MeaningChild.Answer(game, firstAnswer);
        game.Find<AsyncBackButton>().Press();
        game.RunUntilScene("LearningPath_Japan");
        game.Quit();

        var rating = Assert.Single(ReadEvents(), static e => (string?)e["event_type"] == "activity.session.rating")["data"]!;
        Assert.Equal((stars, 3), ((int)rating["earned_rating"]!, (int)rating["max_rating"]!));
    }

    [Fact]
    public void A_game_that_is_closed_in_the_middle_still_tells_of_it()
    {
        using var game = new ServiceFixture(_home);
        var service = Start(game);
        new Node("Puzzle", new Puzzle { Analytics = service }).SetParent(null);
        game.Step();

        game.Quit();
        service.LogPopupOpen("nobody hears this");

        Assert.Equal("activity.session.cancel", Assert.Single(ReadEvents())["event_type"]);
    }

    [Fact]
    public void Without_the_service_the_game_plays_on()
    {
        using var game = new ServiceFixture(_home);
        _home.Service.Troubles.Add(new Trouble { At = "Event/Log", Status = 500 });
        var service = Start(game);

        for (var i = 0; i < 100; i++)
        {
            service.LogPopupOpen("again");
            game.Run(seconds: 0.1);
        }

        _home.Service.Troubles.Clear();
        service.LogPopupOpen("back");
        game.Run(seconds: 5);
        Assert.Equal("back", ReadEvents()[^1]["data"]!["popup_id"]);
    }

    private static AnalyticService Start(ServiceFixture game)
    {
        var service = new AnalyticService(game.Api, game.Endpoints, new CrashlyticsService());
        service.Start();
        return service;
    }

    private JObject[] ReadEvents() => [.. File.ReadAllLines(Path.Combine(_home.DataFolder, "events.jsonl")).Select(JObject.Parse)];

    private static void LogEverything(AnalyticService service)
    {
        var fromPath = new KivoActivityStartedFromLearningPathCustomData
        {
            LessonId = "lesson",
            LessonVersion = 1,
            LevelNumber = 2,
            UnitNumber = 3,
            EnvironmentName = "japan_1",
            LessonNumberInLevel = 4,
            LessonNumberOverall = 5,
            LessonName = "Animals",
            ActivityNumberInLesson = 6,
        };
        var fromTown = new KivoActivityStartedFromTicketTownCustomData
        {
            LessonId = "lesson",
            LessonVersion = 1,
            TicketTownAreaName = "puzzle_house",
            TicketTownCategoryName = "all",
        };
        service.LogActivitySessionStarted("session", "7", "Farm", "PUZZLE", true, "learning_path", fromPath);
        service.LogActivitySessionStarted("session", "7", "Farm", "PUZZLE", false, "free_play", fromTown);
        service.LogActivitySessionStarted("session", "7", "Farm", "PUZZLE", false, null, null);
        service.LogActivitySessionCompleted("session", 61, "7");
        service.LogActivitySessionCancelled("session", 61, "7", "Farm", "PUZZLE", KivoActivityCancelReason.BackButton);
        service.LogActivitySessionCancelled("session", 61, "7", "Farm", "PUZZLE", KivoActivityCancelReason.Crash);
        service.LogActivitySessionCancelled("session", 61, "7", "Farm", "PUZZLE", (KivoActivityCancelReason)3);
        service.LogAccountCreated("freemium", "account", true);
        service.LogAccountLogin("account", "product", "email", true);
        service.LogAccountUpdated(new Dictionary<string, string> { ["Name"] = "Kim" });
        service.LogAreaChanged("from id", "from", "to id", "to", "navigator");
        service.LogElementInteracted("click", "id", "name", "shown", "path id", "path");
        service.LogProfileCreated("child", "account", "profile", 5, 2021);
        service.LogProfileChanged("account 1", "profile 1", "account 2", "profile 2", "switch");
        service.LogProfileUpdated(new Dictionary<string, string> { ["age"] = "5" });
        service.LogCurrencySource("transaction", "tickets", 5, 105.5f, "activity", "7");
        service.LogCurrencySource("transaction", "tickets", 5, 105, "activity", "7", null);
        service.LogCurrencySink("transaction", "tickets", 5, 100, "activity", "7");
        service.LogCurriculumLevelStart("level");
        service.LogCurriculumLevelComplete("level");
        service.LogCurriculumUnitStart("level", 1, "japan_1");
        service.LogCurriculumUnitComplete("level", 1, "japan_1");
        service.LogLessonStart("level", 1, "lesson");
        service.LogLessonComplete("level", 1, "lesson");
        service.LogPetAdoption("transaction", "inventory", "mine", "cat", "blue");
        service.LogPetInteraction("inventory", "mine", "feed");
        service.LogHamsterOpened();
        service.LogHamsterMazeStart("maze", 4, 3);
        service.LogHamsterMazeEnd("maze", true);
        service.LogHamsterActivate("mine");
        service.LogHamsterPiecePlaced("maze", 9, "corner", "red", 1, 2);
        service.LogOptionsMenuChanges(
            new OptionsAudioSettings(1, false, 0.5f, true), new OptionsAudioSettings(0, true, 1, false), 30, 60,
            new ResolutionSettings(true, 1920, 1080), new ResolutionSettings(false, 1280, 720));
        service.LogVideoStart(new VideoStartEventData("SONG", "session", "Rain", 7));
        service.LogVideoEnd(new VideoEndEventData("session", "complete", 61, 60.5));
        service.LogQuestionPresent("session", 7, "q1", "choice", "Which?", 1, 2, 3, ["cow", "dog"]);
        service.LogQuestionAnswer("session", 7, "q1", 3, 1, 0.5f, "\"cow\"", true);
        service.LogActivitySessionStars("session", 2, 3);
        service.LogActivitySessionRating("session", 4, 5);
        service.LogTicketTownActivityLaunch("7", "PUZZLE", "puzzle_house", "all", "1");
        service.LogTicketTownActivityLaunch("7", "PUZZLE", "puzzle_house", "all", "1", "transaction");
        service.LogAppProperties("win", "1.0.0", "windows");
        service.LogPopupOpen("popup");
        service.LogAnnouncementView("news");
        service.LogAnnouncementInteract("news");
        service.LogExperimentVariant("experiment.variant.init", "colour", "green");
        service.LogFeedbackMessage("Học rất vui");
    }

    private sealed class Puzzle : Component
    {
        public required AnalyticService Analytics { get; init; }

        protected override void OnQuit() =>
            Analytics.LogActivitySessionCancelled("session", 1, "7", "Farm", "PUZZLE", KivoActivityCancelReason.AppQuit);
    }
}
