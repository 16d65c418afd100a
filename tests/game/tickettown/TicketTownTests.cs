using App.Account;
using App.Activities;
using App.TicketTown.Menu.Scripts;
using Kivo.Api;
using Kivo.Server;
using Kivo.Tests.LearningPath;
using Kivo.Tests.Puzzles;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.TicketTown;

public sealed class TicketTownTests : IDisposable
{
    private readonly TestHome _home = new();

    private static AccountModel Family => GlobalContext.Need<AccountModel>();

    public void Dispose() => _home.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_of_the_path_is_played_again_for_its_price(bool losesReply)
    {
        using var town = Arrive();
        var tickets = town.Tickets;
        EnterPuzzles(town);
        _home.Service.Troubles.Add(new Trouble { At = "ActivitySession/Start", LosesReply = losesReply, Times = 1 });
        var cell = CellOf(town, 1);
        town.Click(cell.Node);
        town.Click(cell.Node); // Children tap twice.
        town.RunUntil(static () => Scene.FindAll<Activity>().Any(), 20, "the game");
        town.Uncover();
        PuzzleChild.FinishBoard(town);
        town.Click("Check");
        town.ClickWhenReady("Done");
        town.RunUntil(() => Scene.FindAll<TicketTownMenu>().Any(), 20, "the house again");
        town.Uncover();
        Assert.Equal(tickets - 2, town.Tickets);
        Assert.Equal(3, CellOf(town, 1).EnabledStars.Won);
    }

    [Fact]
    public void A_sample_house_stands_without_a_service()
    {
        using var town = Arrive(activities: 0);
        var (samples, api) = (new TicketTownMockApi(), GlobalContext.Need<IApi>());
        var (house, shelf) = (samples.GetActivityArea(api, ""), samples.EnumerateActivities(api, "", "", 0, 0));
        town.RunUntil(() => house.IsCompleted && shelf.IsCompleted, 10, "the samples");
        Assert.Equal(2, house.Result.Categories.Count);
        Assert.Equal(shelf.Result.Pagination.Total, shelf.Result.Activities.Count);
    }

    [Fact]
    public void Too_few_tickets_lead_back_to_the_path()
    {
        using var town = Arrive(activities: 2);
        var tickets = town.Tickets;
        EnterPuzzles(town);
        town.Click(CellOf(town, 2).Node);
        town.Run(seconds: 1);
        town.Click("To the path");
        town.Arrive();
        Assert.Equal(tickets, town.Tickets);
    }

    [Fact]
    public void All_of_its_tickets_may_be_spent_on_one_game()
    {
        using var lessons = new OwnLessons([[[1]]], puzzles: [1], price: 100);
        using var home = new TestHome(options => options with { ContentFolder = lessons.Folder });
        using var town = new PathVisit(home);
        Assert.Equal(100, town.Tickets);
        EnterPuzzles(town);
        town.Click(CellOf(town, 1).Node);
        town.RunUntil(static () => Scene.FindAll<Activity>().Any(), 20, "the game");
    }

    [Fact]
    public void Brothers_and_sisters_have_stars_of_their_own()
    {
        using (var game = Arrive(activities: 0))
        {
            game.Finish("farm", 1, PsActivityTicketing.LearningEnvironment.FreePlay);
            var leo = Family.ProfileModel.CreateDefaultChild(Family.GroupUuid!); // Who plays has one.
            game.RunUntil(() => leo.IsCompletedSuccessfully, what: "a brother");
        }

        using var town = Arrive(activities: 0);
        EnterPuzzles(town);
        Assert.True(CellOf(town, 1).Ribbon.Active);

        town.Click("Back");
        town.RunUntilScene("TicketTownMap");
        town.Uncover();
        Assert.True(Family.ProfileModel.ChangeProfile(Family.ProfileModel.ChildProfiles[^1].ProfileUuid));
        town.Click("Puzzles");
        town.RunUntil(() => Scene.FindAll<TicketTownMenu>().Any(), 20, "the house");
        town.Uncover();
        Assert.False(CellOf(town, 1).Ribbon.Active);
    }

    [Fact]
    public void A_child_that_comes_before_it_has_played_finds_something_to_play()
    {
        using var town = Arrive(activities: 0);
        EnterPuzzles(town);
        town.Click(CellOf(town, 1).Node);
        town.RunUntil(static () => Scene.FindAll<Activity>().Any(), 20, "the game");
    }

    [Theory]
    [InlineData("ActivityArea/Get")]
    [InlineData("ActivityArea/EnumerateActivities")]
    [InlineData("Profile/Get")]
    public void A_house_can_be_left_whatever_fails_for_good(string service)
    {
        using var town = Arrive(activities: 0);
        OpenTown(town);
        _home.Service.Troubles.Add(new Trouble { At = service, Status = 503 });
        town.Click("Puzzles");
        town.RunUntil(() => Scene.FindAll<TicketTownMenu>().Any(), 20, "the house");
        town.Uncover();
        if (town.Reads("Something went wrong."))
        {
            town.Click("OK");
            town.Run(seconds: 1);
        }

        // The child has its tickets, and nobody sends it to win some.
        Assert.Equal($"{town.Tickets}", town.Find<TicketTownMenu>().TicketCounter.Number.Text);
        Assert.DoesNotContain(town.Sounds, static sound => sound.Clip == "voice_win_tickets");
        town.Click("Back");
        town.RunUntilScene("TicketTownMap");
        town.Uncover();
        Assert.False(town.Reads("Something went wrong."));
    }

    [Fact]
    public void The_arrows_of_a_house_lead_no_further_than_to_its_full_last_page()
    {
        using var lessons = new OwnLessons([[[1]]], puzzles: Enumerable.Repeat(1, 40));
        using var home = new TestHome(options => options with { ContentFolder = lessons.Folder });
        using var town = new PathVisit(home);
        EnterPuzzles(town);
        Assert.True(CellOf(town, 1).TicketDisplay.Active, "A price of one ticket is a price, too.");
        var arrows = town.Find<TicketTownMenu>().Arrows;
        foreach (var arrow in new[] { arrows.Forward, arrows.SkipForward })
        {
            arrow.Button.Click();
            town.RunUntil(() => arrows.Back.Interactable, 10, "the second page");
            Assert.Equal(20, Scene.FindAll<GridContentView>().Count(static cell => cell.ActivityCid == 1));
            Assert.False(arrows.Forward.Interactable);
            arrows.Back.Button.Click();
            town.RunUntil(() => arrows.Forward.Interactable, 10, "the first page");
        }
    }

    [Fact]
    public void The_arrows_of_a_house_are_whole_on_its_short_last_page()
    {
        using var lessons = new OwnLessons([[[1]]], puzzles: Enumerable.Repeat(1, 26));
        using var home = new TestHome(options => options with { ContentFolder = lessons.Folder });
        using var town = new PathVisit(home);
        EnterPuzzles(town);
        var arrows = town.Find<TicketTownMenu>().Arrows;
        arrows.SkipForward.Button.Click();
        town.RunUntil(() => !arrows.Forward.Interactable && arrows.Active && arrows.Back.Interactable, 10, "the last page");
        town.Run(seconds: 1);
        Assert.InRange(GameDriver.PlaceOf(arrows).Y + (arrows.BoxSize.Y / 2), 0, Screen.Height);
    }

    [Fact]
    public void A_shelf_that_did_not_come_is_not_the_chosen_one()
    {
        using var town = Arrive(activities: 0);
        EnterPuzzles(town);
        CellOf(town, 1);
        _home.Service.Troubles.Add(new Trouble { At = "ActivityArea/EnumerateActivities", Status = 503 });
        town.Click(Jigsaws().Node);
        town.ClickWhenReady("OK");
        _home.Service.Troubles.Clear();
        town.Run(seconds: 1);

        town.Click(Jigsaws().Node);
        town.RunUntil(static () => Scene.FindAll<GridContentView>().All(static cell => cell.ActivityCid != 1), 10, "the jigsaws alone");
        CellOf(town, 2);

        static CategoryButtonView Jigsaws() => Scene.FindAll<CategoryButtonView>().Single(static button => button.Category == "pieces");
    }

    private static GridContentView CellOf(GameHarness town, int activity)
    {
        town.RunUntil(() => Scene.FindAll<GridContentView>().Any(cell => cell.ActivityCid == activity && cell.IsFinishedLoading), 20, $"the picture of activity {activity}");
        return Scene.FindAll<GridContentView>().First(cell => cell.ActivityCid == activity);
    }

    private static void OpenTown(GameHarness town)
    {
        town.Click("Ticket town");
        town.RunUntilScene("TicketTownMap");
        town.Uncover();
        town.Run(seconds: 2);
    }

    private static void EnterPuzzles(GameHarness town)
    {
        OpenTown(town);
        town.Click("Puzzles");
        town.RunUntil(() => Scene.FindAll<TicketTownMenu>().Any(), 20, "the house");
        town.Uncover();
    }

    private PathVisit Arrive(int activities = 1)
    {
        var path = new PathVisit(_home);
        for (var i = 0; i < activities; i++)
        {
            path.PlayActivity();
        }

        return path;
    }
}
