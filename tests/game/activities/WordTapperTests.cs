using App.ScoreScreen.Scripts;
using App.UI.Kit;
using App.WordTapper.Scripts.Core;
using App.WordTapper.Scripts.Game;
using Zerin.Engine;

namespace Kivo.Tests.WordGames;

public sealed class WordTapperTests
{
    private const int InTheGarden = 4400;
    private const int TheHardWay = 4401;

    [Fact]
    public void A_child_that_catches_what_it_hears_wins()
    {
        using var game = new GameHarness();
        var told = game.OpenActivity(InTheGarden);
        game.RunUntil(() => IsHeard(game, "voice_tap_to_play"), 30, "what there is to do");
        game.RunUntil(() => IsHeard(game, "voice_lets_go"), 10, "the host, who can't wait to begin");
        game.RunUntil(() => IsHeard(game, "voice_word_cow"), 10, "the first word");
        MoleChild.Catch(game);
        Assert.True(IsHeard(game, WordTapperMoleView.CaughtSound), "The sound comes in the very step of the touch.");

        MoleChild.Catch(game);
        MoleChild.Catch(game);
        game.RunUntil(() => game.TryFind("Done") is not null, 20, "the stars");
        Assert.Single(Scene.FindAll<CharacterFigure>(), static companion => companion.Node.Get<Skeleton>() is { Enabled: true });
        game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], told);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_forgotten_the_word_hears_it_again_and_then_the_moles_play_in_silence()
    {
        using var game = new GameHarness();
        game.OpenActivity(InTheGarden);
        for (var time = 0; time < 3; time++)
        {
            game.RunUntil(() => IsHeard(game, "voice_word_cow"), 30, "the word");
            game.RunUntil(() => !IsHeard(game, "voice_word_cow"), what: "the end of the word");
        }

        game.Run(seconds: 30);
        for (var time = 0; time < 100; time++)
        {
            game.Run(seconds: 0.2);
            Assert.False(IsHeard(game, WordTapperMoleView.UpSound));
        }
    }

    [Fact]
    public void Who_misses_is_shown_the_right_one_and_tries_again()
    {
        using var game = new GameHarness();
        game.OpenActivity(InTheGarden);
        MoleChild.Catch(game, right: false);
        game.RunUntil(() => IsHeard(game, "voice_almost"), what: "some comfort");
        game.RunUntil(() => IsHeard(game, "voice_word_cow"), what: "the word once more");
        MoleChild.Catch(game, right: false);
        MoleChild.Catch(game);
        game.RunUntil(() => MoleChild.Game!.Word.EndsWith("pig", StringComparison.Ordinal), what: "the next word");
        Assert.Equal([("cow", false), ("cow", false), ("cow", true)], game.ToldWords);
    }

    [Fact]
    public void In_the_hard_game_a_word_has_one_try_and_can_be_caught_once_more_from_the_stars()
    {
        using var game = new GameHarness();
        var told = game.OpenActivity(TheHardWay);
        MoleChild.Catch(game);
        MoleChild.Catch(game, right: false);
        MoleChild.Catch(game);
        game.RunUntil(() => game.TryFind("Card") is { } card && game.IsReady(card), 20, "the cards");
        game.Run(seconds: 1);
        Assert.Equal([false, true, false], Scene.FindAll<ScoreScreenWord>().Select(static word => word.Card.Rim.Border == Palette.TintPeach)); // One was missed.
        game.Click(Scene.FindAll<ScoreScreenWord>().ElementAt(1).Node);
        game.RunUntil(static () => MoleChild.Game!.IsOpen, 10, "the moles again");
        Assert.EndsWith("pig", MoleChild.Game!.Word, StringComparison.Ordinal); // The one that was tapped.
        MoleChild.Catch(game);
        game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], told);
    }

    [Fact]
    public void The_model_counts_words_that_were_caught_and_goes_on_to_the_end()
    {
        var content = new LpWordTapper.GetWordTapperContentResponse
        {
            ActivityScoring = new(),
            Environment = new() { HolesPositions = { new LpWordTapper.HolePositions { Positions = { new LpWordTapper.HolePosition { XPosition = 200 } } } } },
            Game = new() { Rounds = { RoundOf("a", "b"), RoundOf("c") } },
        };
        var model = new WordTapperDataModel(content);
        Assert.Equal(180, model.SelectedHoleLayoutData.Positions[0].XPosition);
        model.ChangeHoleLayout();
        Assert.Equal(0, model.SelectedHoleLayout);

        Assert.False(model.PlayerChoseAnswer("b"));
        Assert.True(model.PlayerChoseAnswer("a"));
        model.StartNextRoundOrPhase();
        Assert.Equal((0, 1, 0), (model.Round, model.Phase, model.CurrentWordAttempts));
        model.StartNextRoundOrPhase();
        Assert.Equal((1, 0, false), (model.Round, model.Phase, model.FinishedGame));
        model.StartNextRoundOrPhase();
        Assert.True(model.FinishedGame);
        Assert.Equal([true, false, false], model.PlayerAnswers);

        model.ReturnTo(1);
        Assert.True(model.PlayerChoseAnswer("b"));
        Assert.Equal(2 / 3f, model.Score);
    }

    private static bool IsHeard(GameHarness game, string clip) => game.Sounds.Any(sound => sound.Clip == clip);

    private static LpWordTapper.Round RoundOf(params string[] pictures) =>
        new() { Phases = { pictures.Select(static picture => new LpWordTapper.Phase { CorrectWord = new() { Image = picture } }) } };
}
