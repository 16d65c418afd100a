using System.Numerics;
using App.Activities.Frame.ScoreScreen;
using App.BubblePopper.Scripts.Core;
using App.BubblePopper.Scripts.Game;
using Zerin.Engine;

namespace Kivo.Tests.WordGames;

public sealed class BubblePopperTests
{
    private const int OverTheMeadow = 4300;

    [Fact]
    public void A_child_that_pops_what_it_hears_wins()
    {
        using var game = new GameHarness();
        var told = game.OpenActivity(OverTheMeadow);
        game.RunUntil(() => IsHeard(game, "voice_word_cow"), 30, "the first word");
        var before = BubbleChild.Game!.Bubbles.Visible.Count();
        BubbleChild.Pop(game);
        Assert.Equal(before - 1, BubbleChild.Game.Bubbles.Visible.Count());
        Assert.True(IsHeard(game, BubblePopperBubbleView.PopSound), "It bursts in the very step of the touch.");

        BubbleChild.Pop(game);
        BubbleChild.Pop(game);
        Enumerable.Range(0, 3).ToList().ForEach(_ => BubbleChild.Pop(game));
        game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], told);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_was_wrong_sees_the_right_bubbles_for_a_while()
    {
        using var game = new GameHarness();
        game.OpenActivity(OverTheMeadow);
        BubbleChild.Pop(game, right: false);
        Assert.Equal((true, false), (IsHeard(game, BubblePopperBubbleView.WrongSound), IsHeard(game, BubblePopperBubbleView.PopSound)));
        for (var i = 0; i < 20; i++)
        {
            game.Run(seconds: 0.1);
            Assert.Contains(BubbleChild.Game!.Bubbles.Visible, BubbleChild.Game.IsWanted);
        }

        Assert.Equal([("cow", false)], game.ToldWords);
    }

    [Fact]
    public void No_bubble_hides_the_friend()
    {
        using var game = new GameHarness();
        game.OpenActivity(OverTheMeadow);
        game.RunUntil(static () => BubbleChild.Game is { IsOpen: true }, 30, "the bubbles");
        for (var i = 0; i < 200; i++)
        {
            game.Run(seconds: 0.1);
            Assert.All(BubbleChild.Game!.Bubbles.Visible, bubble => Assert.True(Vector2.Distance(GameDriver.PlaceOf(bubble.Node), GameDriver.PlaceOf(game.Find("Host"))) > 220));
        }
    }

    [Fact]
    public void A_child_can_play_again_and_however_badly_it_goes_the_stars_stay()
    {
        using var game = new GameHarness();
        var told = game.OpenActivity(OverTheMeadow);
        for (var pops = 0; pops < 6; pops++)
        {
            BubbleChild.Pop(game);
        }

        game.ClickWhenReady("Again", 20);
        game.RunUntil(
            () =>
            {
                if (BubbleChild.Game is { IsOpen: true })
                {
                    BubbleChild.Pop(game, right: false);
                }

                return game.TryFind("Done") is not null;
            },
            90,
            "the stars");
        Assert.Equal(3, ((StarParade)game.Find("Stars")).Lit);
        game.TakeStarsAndTickets();
        var result = game.Network.Sent.Single(static request => request.Url.Contains("ActivitySession/End", StringComparison.Ordinal));
        Assert.Equal(3, PsActivitySession.EndRequest.Parser.ParseFrom(result.Body).StarsEarned);
        Assert.Equal(["tickets", "complete"], told);
    }

    [Theory]
    [InlineData("c", "a", "a b c", 1)] // Nothing was missed: nothing comes back.
    [InlineData("c", "x", "a b a2 c", 0.75f)] // What was missed comes back soon.
    [InlineData("b", "a", "a b b", 1)] // It was asked for before.
    public void What_was_missed_comes_back_and_the_last_question_is_asked(string last, string firstAnswer, string phases, float score)
    {
        var model = new BubblePopperDataModel(new()
        {
            Game = new() { Rounds = { RoundOf(Phase("a"), Phase("b"), Phase("a2", "a")), RoundOf(Phase(last)) } },
        });
        var played = new List<string>();
        while (!model.FinishedGame && played.Count < 10)
        {
            model.StartPhase();
            played.Add(model.CurrentPhaseData.PhaseName);
            model.PlayerChoseAnswer(played.Count == 1 ? firstAnswer : model.CurrentPhaseData.CorrectWords[0].Image);
            model.StartNextRoundOrPhase();
        }

        Assert.Equal(phases, string.Join(' ', played));
        Assert.Equal(score, model.ScoreEarned);
    }

    private static bool IsHeard(GameHarness game, string clip) => game.Sounds.Any(sound => sound.Clip == clip);

    private static LpWordBubbles.Round RoundOf(params LpWordBubbles.Phase[] phases) => new() { Phases = { phases } };

    private static LpWordBubbles.Phase Phase(string name, string standsInFor = "") =>
        new() { PhaseName = name, AdaptivePhaseFor = standsInFor, PointsPossible = 1, CorrectWords = { new LpActivityV2.Word { Image = name } } };
}
