using App.Activities.Frame.ScoreScreen;
using App.ScoreScreen.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace Kivo.Tests.Understanding;

public sealed class ReadForMeaningTests : IDisposable
{
    private const int OnTheFarm = 3600;

    private readonly GameHarness _game = new();
    private readonly IReadOnlyList<string> _told;

    public ReadForMeaningTests() => _told = _game.OpenActivity(OnTheFarm);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_errs_twice_sees_fewer_pictures_gets_there_and_may_play_a_round_again_for_its_star()
    {
        MeaningChild.Answer(_game, "pig");
        MeaningChild.Answer(_game, "pig");
        _game.Run(seconds: 6);
        Assert.Equal(2, MeaningChild.Pictures.Count);
        MeaningChild.Answer(_game, "cow");
        MeaningChild.Answer(_game, "duck");
        Assert.Equal([("cow", false), ("cow", false), ("cow", true), ("duck", true)], _game.ToldWords);

        _game.ClickWhenReady("Submit", 20);
        Assert.Equal("2 stars, again, right", Result());
        _game.ClickWhenReady("Card");
        MeaningChild.Answer(_game, "cow");
        _game.ClickWhenReady("Submit", 20);
        Assert.Equal("3 stars, right, right", Result());

        // A third time costs nothing, however it goes.
        _game.ClickWhenReady("Card");
        _game.RunUntil(static () => MeaningChild.Pictures.Contains("cow"), 30, "its pictures");
        MeaningChild.Answer(_game, MeaningChild.Pictures.First(static word => word != "cow"));
        MeaningChild.Answer(_game, "cow");
        _game.ClickWhenReady("Submit", 20);
        Assert.Equal("3 stars, right, right", Result());
        _game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], _told);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Who_leaves_before_the_green_button_has_played_to_the_end()
    {
        MeaningChild.Answer(_game, "cow");
        MeaningChild.Answer(_game, "duck");
        _game.RunUntil(() => _game.TryFind("Submit") is { Active: true }, 20, "the green button");
        _game.Click("Back");
        _game.RunUntil(() => _told.Contains("complete"), 10, "the path that hears of it");
        Assert.DoesNotContain("back", _told);
    }

    private string Result()
    {
        _game.RunUntil(() => _game.TryFind("Done") is { } done && _game.IsReady(done), 20, "the checkmark");
        var rounds = Scene.FindAll<ScoreScreenWord>().Select(static word => word.Card.Rim.Border == Palette.TintPeach ? "again" : "right");
        return $"{((StarParade)_game.Find("Stars")).Lit} stars, {string.Join(", ", rounds)}";
    }

    [Fact]
    public void A_child_that_does_not_answer_is_asked_again_and_again()
    {
        for (var i = 0; i < 2; i++)
        {
            _game.RunUntil(() => TapsBeside() && IsHeard("voice_lets_go"), 30, "the reminder");
            _game.RunUntil(() => !IsHeard("voice_lets_go"));
        }

        MeaningChild.Answer(_game, "cow");
        _game.Run(seconds: 4);
        Assert.False(IsHeard("voice_lets_go"));

        bool IsHeard(string line) => _game.Sounds.Any(sound => sound.Clip == line);

        bool TapsBeside()
        {
            _game.Click(new System.Numerics.Vector2(960, 30));
            _game.Run(seconds: 1);
            return true;
        }
    }
}
