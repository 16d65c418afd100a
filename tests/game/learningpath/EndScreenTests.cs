using App.Activities.Frame;
using App.Activities.Frame.ScoreScreen;
using App.Activities.Frame.TicketScreen;
using App.ScoreScreen.Scripts;
using App.TicketScreen.Scripts;
using App.UI.Kit;
using Kivo.Tests.Ui;
using Zerin.Engine;

namespace Kivo.Tests.LearningPath;

public sealed class EndScreenTests : IDisposable
{
    private readonly SampleStage _game = new();
    private readonly List<string> _answers = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_score_screen_takes_one_answer_a_showing_and_only_the_latest_listener_hears_it()
    {
        var screen = new NodeTemplate("Score", ScoreScreenTemplate.Build).Instantiate<ScoreScreenController>();
        Loop.Forget(screen.ShowStarLayout(() => _answers.Add("first"), 1));
        _game.Run(3);
        Loop.Forget(screen.ShowStarLayout(() => _answers.Add("second"), 2));
        _game.Run(3);

        _game.Click("Done");
        _game.Click("Done");
        screen.ReDisplayScoreScreen();
        _game.Run(0.1);
        _game.Click("Done");

        Assert.Equal(["second", "second"], _answers);
    }

    [Fact]
    public void Missing_pictures_and_marks_keep_no_child_from_going_on()
    {
        var screen = new NodeTemplate("Score", ScoreScreenTemplate.Build).Instantiate<ScoreScreenController>();
        Loop.Forget(screen.ShowFullLayout([null, null, null], [true], i => _answers.Add($"picture {i}"), () => _answers.Add("on"), 3));
        _game.Run(3);

        _game.Click(Scene.FindAll<ScoreScreenWord>().ElementAt(1).Node);
        _game.Click(Scene.FindAll<ScoreScreenWord>().ElementAt(1).Node);
        _game.Click("Done");

        Assert.Equal(["picture 1", "on"], _answers);
        Assert.Single(Scene.FindAll<ScoreScreenWord>(), static word => word.Node.Children.Any(static child => child is Badge));
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 0)]
    public void A_round_can_be_looked_at_and_played_again(bool isSingleImage, int cards)
    {
        var screen = new NodeTemplate("Score", ScoreScreenTemplate.Build).Instantiate<ScoreScreenController>();
        screen.CustomizeFullScoreScreen(isSingleImage: isSingleImage);
        Loop.Forget(screen.ShowFullLayoutSimple([null, null, null], () => _answers.Add("on"), () => _answers.Add("again"), 2));
        _game.Run(3);

        Assert.Equal((cards, isSingleImage), (Scene.FindAll<ScoreScreenWordSimple>().Count(), screen.SinglePicture.Node.Active));
        _game.Click("Again");
        Assert.Equal(["again"], _answers);
    }

    [Theory]
    [InlineData(1, 3)]
    [InlineData(0.9f, 3)]
    [InlineData(0.89f, 2)]
    [InlineData(0.5f, 2)]
    [InlineData(0, 1)]
    public void A_score_that_just_reaches_a_step_has_its_stars(float score, int stars) => Assert.Equal(
        stars,
        new StarTable([new() { Minimum = 0.5f, Stars = 2 }, new() { Minimum = 0.9f, Stars = 3 }, new() { Stars = 1 }]).For(score));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_ticket_screen_goes_on_once_by_a_tap_or_after_a_while(bool isTapped)
    {
        var screen = new NodeTemplate("Tickets", TicketScreenTemplate.Build).Instantiate<TicketScreenController>();
        Loop.Forget(screen.ShowFullLayout(() => _answers.Add("on"), new() { CurrencyAmount = 5 }));
        _game.Run(3.5);
        Assert.Empty(_answers);
        if (isTapped)
        {
            _game.Click(new System.Numerics.Vector2(100, 100));
            Assert.Single(_answers);
        }

        _game.Run(2);
        Assert.Single(_answers);
    }
}
