using System.Numerics;
using App.Account;
using App.Account.Children;
using App.ActivityValidation.Scripts;
using App.AppFlowActions;
using App.CoreServices.Identity;
using App.DebugMenu;
using App.DebugMenu.LogArchive;
using App.ErrorHandler.Scripts;
using App.LearningPath.Scripts;
using App.LearningPath.Tools;
using App.Start;
using App.Tools.Logs;
using App.UI.Errors;
using App.UI.Kit;
using App.UI.Scripts;
using Kivo.Server;
using Kivo.Tests.LearningPath;
using Kivo.Tests.Ui;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Tools;

public sealed class ToolTests : IDisposable
{
    private readonly TestHome _home = new(static options => options with { HasTools = true });

    public void Dispose() => _home.Dispose();

    [Fact]
    public void A_tester_gets_tickets_and_goes_ahead_on_the_path()
    {
        using var path = new PathVisit(_home);
        var (family, way) = (new LoginAndProfileDebugOptions { TicketAmount = -30 }, new LearningPathDebugMenu());
        var tickets = path.Tickets;
        Wait(path, family.AddSubtractTickets());
        Assert.Equal($"Success, total: {tickets - 30}", family.TicketMessage);
        Wait(path, way.SkipCurrentLesson());
        path.Run(seconds: 1);
        path.Arrive();
        Assert.NotNull(path.WaitingChest);
    }

    [Fact]
    public void Where_nobody_asked_for_tools_the_service_gives_no_tickets()
    {
        using var home = new TestHome();
        using var path = new PathVisit(home);
        var family = new LoginAndProfileDebugOptions();
        Wait(path, family.AddSubtractTickets());
        Assert.Equal("Failed to Add/Subtract tickets", family.TicketMessage);
    }

    [Fact]
    public void A_token_that_nobody_knows_signs_nobody_out()
    {
        using var path = new PathVisit(_home);
        var family = new LoginAndProfileDebugOptions { Token = "unknown" };
        var (token, child) = (family.AccountToken, GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid);
        Wait(path, family.LoginWithToken());
        Assert.Equal("Unable to login!", family.LoginMessage);
        Assert.Equal((token, child), (family.AccountToken, GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid));
    }

    [Fact]
    public void The_pages_for_parents_know_the_family_that_plays()
    {
        using var path = new PathVisit(_home);
        var family = new LoginAndProfileDebugOptions { FirstName = "Minh", ParentLanguage = "vi" };
        Wait(path, family.CreateChildProfile());
        Wait(path, family.CopyParentUrl());
        var page = Http.Send(new HttpRequest("GET", path.Game.Devices.Window.CopiedText), CancellationToken.None);
        Wait(path, page);
        Assert.Contains("Minh", page.GetAwaiter().GetResult().Text, StringComparison.Ordinal);
        Assert.Contains("lang=\"vi\"", page.GetAwaiter().GetResult().Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_tester_sends_the_game_to_another_server_but_not_to_one_that_is_not_there()
    {
        using var elsewhere = new TestHome();
        using var path = new PathVisit(_home);
        var servers = new UrlDebugOptions { Scheme = "http://", CDNDomain = "nobody.invalid" };
        foreach (var domain in (string[])["nobody.invalid", elsewhere.Servers.Domain])
        {
            servers.Domain = domain; // The second one is there, but without lessons.
            Wait(path, servers.UpdateUrlScheme());
            path.Run(seconds: 1);
            Assert.True(path.IsOnPath);
            Assert.Empty(Preferences.GetString("domain"));
        }

        servers.CDNDomain = elsewhere.Servers.Domain;
        Wait(path, servers.UpdateUrlScheme());
        path.RunUntil(static () => !Scene.FindAll<LearningPathGame>().Any(), 5, "the game to begin again");
        path.Arrive();
        Assert.Equal($"http://{elsewhere.Servers.Domain}", servers.Address);

        // The one that was chosen may be gone the next day.
        Preferences.SetString("domain", "nobody.invalid");
        AppFlowActions.RestartApp();
        path.RunUntil(static () => !Scene.FindAll<LearningPathGame>().Any(), 5, "the game to begin again");
        path.Arrive();
        Assert.Equal($"http://{_home.Servers.Domain}", servers.Address);

        // Whoever emptied it wants the usual ones, and doesn't find others there.
        Preferences.SetString("domain", "");
        Assert.Empty(new UrlDebugOptions().Domain);

        servers.ClearStoredPreferences();
        Assert.Empty(new IdentityModel().Token);
    }

    [Fact]
    public void The_panel_can_be_reached_where_the_start_has_failed()
    {
        using var path = new PathVisit(_home);
        GlobalContext.Need<ErrorPopup>().Show(0, ErrorActionOptions.NoInternetConnection);
        path.RunUntil(() => path.Reads("The game can't reach its data right now."), 5, "the popup");
        path.Run(seconds: 1);
        path.Click("Tools");
        path.Run(seconds: 0.1);
        Assert.True(path.Reads("Activity Setting"));
    }

    [Fact]
    public void The_panel_ends_at_the_edges_of_the_screen_however_large_its_letters_are()
    {
        using var path = new PathVisit(_home);
        path.Click("Tools");
        new DebuggerUI { UIScale = 5 }.Apply();
        path.Run(seconds: 0.1);
        var drawer = (UiNode)path.Find("Drawer");
        var screen = Rect.Between(drawer.FromScreen(Vector2.Zero), drawer.FromScreen(new(Screen.Width, Screen.Height)));
        Assert.True(screen.Encloses(drawer.Box), $"{drawer.Box} in {screen}");
        Assert.Equal(screen.Height, drawer.Box.Height, tolerance: 1);
    }

    [Fact]
    public void Another_child_stands_on_its_own_path_and_wins_there_without_playing()
    {
        using var path = new PathVisit(_home);
        var family = new LoginAndProfileDebugOptions { FirstName = "Minh" };
        Wait(path, family.CreateChildProfile());
        Wait(path, family.ChangeToChildProfile());
        path.RunUntil(() => path.Reads("Minh"), 30, "the path of the other child");
        path.Arrive();
        Assert.Contains(path.Find<TicketReadout>().Picture.Branch().OfType<PictureBox>(), static face => face.Address == ChildFace.Of(GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfile!).Picture);
        var tickets = path.Tickets;
        Wait(path, new ActivitiesDebugOptions { ActivityId = 1, LessonId = "farm" }.GoToMockActivity());
        path.RunUntilScene("MockActivity");
        path.Uncover();
        Assert.True(path.Reads("Node farm:1   Completed: False"));
        path.Click("Complete");
        path.RunUntil(() => path.Reads($"{tickets + 5}"), 30, "the tickets it has won");
    }

    [Fact]
    public void Whoever_leaves_a_page_of_the_list_is_at_the_list_again()
    {
        using var path = new PathVisit(_home);
        Wait(path, new NavigationDebugOptions().GoToDebugMenu());
        path.ClickWhenReady("TicketTownMap");
        path.RunUntilScene("TicketTownMap");
        path.ClickWhenReady("Back");
        path.RunUntilScene("DebugMenu");
        path.ClickWhenReady("LPValidation"); // No route leads there.
        path.RunUntilScene("LPValidation");
        path.ClickWhenReady("Back");
        path.RunUntilScene("DebugMenu");
        path.ClickWhenReady("TCPopup");
        path.RunUntilScene("TCPopup");
    }

    [Fact]
    public void A_log_reaches_the_team_with_what_it_needs_to_know()
    {
        using var path = new PathVisit(_home);
        var archiver = new LogArchiver();
        new Node("Archive", archiver).SetParent(null);
        var log = new LogArchiveDebugOptions(archiver);
        Log.Warning("The cow has no picture.");
        path.Run(seconds: 0.1);
        Wait(path, log.SendCurrentLog());
        Assert.Equal("True", log.ResponseMessage);
        var sent = File.ReadAllText(Directory.GetFiles(Path.Combine(_home.DataFolder, "reports")).Single());
        Assert.StartsWith($"AccountUuid: {GlobalContext.Need<AccountModel>().AccountUuid}", sent, StringComparison.Ordinal);
        Assert.Contains("Warning: The cow has no picture.", sent, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("http://elsewhere.invalid")]
    [InlineData("elsewhere")]
    public void The_key_of_the_team_is_never_sent_in_the_open(string host)
    {
        using var game = new JudgedGame();
        Folders.Current.Shipped.WriteText("TeamChannel/team_channel.json", $$"""{ "host": "{{host}}", "token": "secret" }""");
        var sending = new TeamMessenger().SendMessage("Hello", "@testers");
        game.Run(seconds: 0.1);
        Assert.IsType<InvalidOperationException>(sending.Exception?.InnerException);
        Assert.Empty(game.Network.Sent);
    }

    [Fact]
    public void The_example_of_a_navigator_shows_what_lies_on_its_stack()
    {
        using var game = new JudgedGame(static devices => devices with { Folders = Folders.InMemory() with { Shipped = SampleStage.Shipped } });
        GameSetup.Register();
        Scene.Load("NavigationExample");
        foreach (var button in (string[])["Scene1", "Scene2", "First popup"])
        {
            game.ClickWhenReady(button);
        }

        game.RunUntil(() => game.Reads("First popup\nScene2\nScene1"), 5, "the stack");
        game.ClickWhenReady("Pop");
        game.RunUntil(() => game.Reads("Scene2\nScene1"), 5, "the page below");
    }

    [Fact]
    public void The_whole_course_is_loaded_and_what_is_missing_is_named()
    {
        using var path = new PathVisit(_home);
        _home.Service.Troubles.Add(new Trouble { At = "thumbnails/2", Status = 404 });
        _home.Service.Troubles.Add(new Trouble { At = "voice_well_done", Status = 404 });
        _home.Service.Troubles.Add(new Trouble { At = "icons/puzzle_jigsaw", Status = 404 });
        Wait(path, new ActivitiesDebugOptions().GoToActivityValidationTool());
        path.RunUntilScene("ActivityValidation");
        path.Uncover();
        path.Click("Check");
        path.RunUntil(() => path.Find<OutputPanel>().Field.Words.Contains("=== Done", StringComparison.Ordinal), 60, "the end of the check");
        Assert.Contains("FAILED cid 2", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("it has no picture for the path", path.Find<OutputPanel>().Field.Words);
        path.ClickWhenReady("Copy addresses");
        Assert.Contains("thumbnails/2", path.Game.Devices.Window.CopiedText);
        Assert.Contains("Success: 1/2", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("All games need OwnMedia.WellDone", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("PUZZLE_JIGSAW has no icon", path.Find<OutputPanel>().Field.Words);

        // One that is no number, and a lesson that there isn't, stop nobody.
        var input = path.Find<InputPanel>();
        input.Ids.Field.Value = "1 x, 9 99, 1, 1 1";
        path.ClickWhenReady("Check");
        path.RunUntil(() => path.Find<OutputPanel>().Field.Words.Contains("Success: 2/3", StringComparison.Ordinal), 60, "one activity, and those of its lesson");
        Assert.Contains("Invalid id '1 x'", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("There is no lesson '9 99'", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("PASSED cid 1 version 1", path.Find<OutputPanel>().Field.Words);

        (input.Version.Field.Value, input.Locale.Field.Value) = ("7", "ja-JP");
        path.ClickWhenReady("Check");
        path.RunUntil(() => path.Find<OutputPanel>().Field.Words.Contains("Success: 0/3", StringComparison.Ordinal), 60, "a version that nobody has written");
        Assert.Contains("there is no version 7", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("There are no lessons in 'ja-JP'", path.Find<OutputPanel>().Field.Words);
        input.Version.Field.Value = "";

        input.Ids.Field.Value = "";
        input.Kind.Value = input.Kind.Options.ToList().IndexOf("PBN");
        path.ClickWhenReady("Check");
        path.RunUntil(() => path.Find<OutputPanel>().Field.Words.Contains("Success: 0/0", StringComparison.Ordinal), 60, "a kind that no lesson has");

        Wait(path, new LearningPathDebugMenu().GoToValidatorTool());
        path.RunUntilScene("LPValidation");
        path.Uncover();
        path.Click("Check");
        path.RunUntil(() => path.Find<OutputPanel>().Field.Words.Contains("=== Done", StringComparison.Ordinal), 60, "the pictures of all words");
        Assert.Equal("=== Done validating! Success: 2/2 ===\n", path.Find<OutputPanel>().Field.Words);
    }

    [Fact]
    public void A_word_is_checked_by_the_picture_that_its_chest_shows()
    {
        using var path = new PathVisit(_home);
        path.Network.Answer("words/pictures.json", """{"cow":"calf"}""");
        Wait(path, new LearningPathDebugMenu().GoToValidatorTool());
        path.RunUntilScene("LPValidation");
        path.Uncover();
        path.Click("Check");
        path.RunUntil(() => path.Find<OutputPanel>().Field.Words.Contains("=== Done", StringComparison.Ordinal), 60, "the pictures of all words");
        Assert.Contains("These failed:\n    shared_images_words_calf\n", path.Find<OutputPanel>().Field.Words);
        Assert.Contains("Success: 1/2", path.Find<OutputPanel>().Field.Words);
    }

    private static void Wait(GameDriver game, Task action) => game.RunUntil(() => action.IsCompleted, 30, "the tool");
}
