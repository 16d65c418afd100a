using App.Activities.Understanding.Quiz;
using App.ScoreScreen.Scripts;
using App.TrueOrFalse.Scripts;
using App.UI.Kit;
using Kivo.Rules;
using Kivo.Tests.Account;
using Zerin.Engine;

namespace Kivo.Tests.Understanding;

public sealed class QuizShowTests : IDisposable
{
    private const int Normal = 3500;
    private const int WithClock = 3504;

    private readonly GameHarness _game = new();

    private static string? FilmThatIsOn => Scene.FindAll<VideoPlayer>().FirstOrDefault(static player => player.IsPlaying)?.Clip?.Name;

    private QuizStage Stage => _game.Find<TrueOrFalseGame>().Stage;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_card_is_asked_until_it_is_right_and_can_be_played_again()
    {
        var told = _game.OpenActivity(Normal);
        Answer("no");
        Answer("yes");
        Answer("no");
        _game.Run(seconds: 0.5);
        Assert.False(Stage.Buttons.Active); // Nothing is left of them when the last card goes.
        _game.RunUntil(() => _game.TryFind("Done") is not null, 20, "the stars");
        Assert.Equal([("cow", false), ("cow", true), ("pig", true)], _game.ToldWords);
        Assert.Equal([Palette.Paper, Palette.Paper], Scene.FindAll<ScoreScreenWord>().Select(static card => card.Card.Rim.Border)); // In the end all were right.
        _game.ClickWhenReady("Card");
        Answer("yes");
        _game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], told);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_clock_asks_each_card_once_and_runs_out_for_a_child_that_says_nothing()
    {
        _game.OpenActivity(WithClock);
        Answer("no");
        Assert.DoesNotContain(_game.Sounds, static sound => sound.Clip == OwnEffects.Clock);
        Assert.Equal("talk", FilmThatIsOn); // How it really is with this card, and then with the next one.
        WaitForQuestion();
        Assert.True(Stage.Timer.Active);
        _game.Run(seconds: 5.2);
        Assert.False(Stage.Buttons.AreActive);
        Assert.Equal("talk", FilmThatIsOn); // Who has said nothing hears no "Nice try!".
        _game.RunUntil(() => _game.TryFind("Done") is not null, 20, "the stars");
        _game.TakeStarsAndTickets();
    }

    [Fact]
    public void Who_always_says_no_soon_finds_only_the_other_answer()
    {
        _game.OpenActivity(Normal);
        Answer("no");
        Answer("no");
        WaitForQuestion();
        Assert.Null(_game.TryFind("no"));
        Answer("yes");
        WaitForQuestion();
        Assert.NotNull(_game.TryFind("yes")); // The next card can be answered either way.
        Answer("no");
        _game.RunUntil(() => _game.TryFind("Done") is not null, 20, "the stars");
    }

    [Fact]
    public void A_silent_child_hears_the_question_again_and_can_answer_meanwhile()
    {
        _game.OpenActivity(Normal);
        WaitForQuestion();
        _game.RunUntil(IsFilmOn, 7, "the question again");
        _game.Press("yes");
        _game.Run(seconds: 0.1);
        Assert.False(Stage.Buttons.AreActive);
        _game.Release();
        Answer("no");
        _game.RunUntil(() => _game.TryFind("Done") is not null, 20, "the stars");
    }

    [Fact]
    public void How_to_answer_is_told_each_child_once_and_can_be_skipped()
    {
        _game.OpenActivity(Normal);
        _game.ClickWhenReady("Skip");
        WaitForQuestion();
        _game.Click("Back");
        _game.OpenActivity(Normal);
        _game.RunUntil(() =>
        {
            Assert.Null(_game.TryFind("Skip"));
            return Stage.Buttons.AreActive;
        }, 20, "the first question");
        _game.Click("Back");
        _game.RunUntilScene("LearningPath_Japan");
        _game.LetBrotherPlay();
        _game.OpenActivity(Normal);
        _game.ClickWhenReady("Skip");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_colours_of_the_cards_take_turns_and_the_first_one_is_alone() =>
        Assert.Equal([0, 1, 2, 3, 4, 1, 2, 3, 4, 1], Enumerable.Range(0, 10).Select(TrueOrFalseCardColors.ColorIndex));

    private static bool IsFilmOn() => Scene.FindAll<VideoPlayer>().Any(static player => player.IsPlaying);

    private void Answer(string word)
    {
        WaitForQuestion();
        _game.Click(word);
        _game.Run(seconds: 0.2);
    }

    private void WaitForQuestion()
    {
        _game.RunUntil(() => Stage.Buttons.AreActive, 20, "the buttons");
        _game.Run(seconds: 0.5);
    }
}
