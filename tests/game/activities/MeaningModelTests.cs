using App.Activities.Understanding;
using Zerin.Engine;

namespace Kivo.Tests.Understanding;

public sealed class MeaningModelTests
{
    [Fact]
    public void The_right_picture_is_always_offered_and_stays_where_it_is()
    {
        using var driver = new GameDriver();
        var model = Make(wrongPictures: 5, rounds: 3);
        Assert.All(Enumerable.Range(0, 3), _ =>
        {
            Assert.Equal(MeaningModel.PicturesInRound, model.Answers.Count);
            var places = model.Answers.ToArray();
            for (var mistake = 1; mistake <= 4; mistake++)
            {
                model.RetryRound();
                Assert.Equal(places, model.Answers);
                Assert.Equal(Math.Min(2, mistake - 1), places.Count(static answer => answer.Disabled));
            }

            Assert.Single(places, static answer => answer is { Correct: true, Disabled: false });
            model.FinishRound();
        });
    }

    [Fact]
    public void Mistakes_in_a_round_that_is_played_again_count_and_the_game_ends_after_it()
    {
        using var driver = new GameDriver();
        var model = Make(wrongPictures: 2, rounds: 2);
        model.FinishRound();
        Assert.False(model.IsComplete);
        model.FinishRound();
        Assert.True(model.IsComplete);

        model.ReplayRound(0);
        Assert.Equal((false, true), (model.IsComplete, model.WasCompleted));
        model.RetryRound();
        model.FinishRound();
        Assert.Equal((true, 0.5f), (model.IsComplete, model.Score));
        Assert.Equal([false, true], model.CorrectStatuses);
    }

    [Fact]
    public void Who_plays_all_rounds_again_keeps_the_better_result()
    {
        using var driver = new GameDriver();
        var model = Make(wrongPictures: 2, rounds: 2);
        model.RetryRound();
        Play();
        Assert.Equal(0.5f, model.Score);

        model.Restart();
        model.FinishRound();
        Assert.Equal((0.5f, true), (model.Score, model.WasCompleted)); // It may leave now.
        model.FinishRound();
        Assert.Equal(1, model.Score);

        model.Restart();
        model.RetryRound();
        Play();
        Assert.Equal(1, model.Score);

        void Play()
        {
            model.FinishRound();
            model.FinishRound();
        }
    }

    private static MeaningModel Make(int wrongPictures, int rounds) => new([.. Enumerable.Range(0, rounds).Select(round => new MeaningRound(
        new() { Text = "a cow" }, new() { Image = $"right {round}" }, [.. Enumerable.Range(0, wrongPictures).Select(static i => new LpActivityV2.Word { Image = $"wrong {i}" })], "", 0))]);
}
