/*
 * Checks the rules of MeaningModel without any pictures on the screen: which answers a round
 * offers, what mistakes do to them and how rounds add up to a score. Make builds a model from
 * made-up rounds, and the Answer helper takes it through one full answer, right or wrong.
 */
using App.Activities.Understanding;

namespace Kivo.Tests.Understanding;

public sealed class MeaningModelTests
{
    [Fact]
    public void The_right_picture_is_always_offered_and_stays_where_it_is()
    {
        using var driver = new JudgedGame();
        var model = Make(wrongPictures: 5, rounds: 3);
        // The right answer at the end of a pass leads on to the next round, so the three passes
        // see three rounds.
        Assert.All(Enumerable.Range(0, 3), _ =>
        {
            Assert.Equal(MeaningModel.PicturesInRound, model.Answers.Count);
            var places = model.Answers.ToArray();
            for (var mistake = 1; mistake <= 4; mistake++)
            {
                Answer(model, isRight: false);
                Assert.Equal(places, model.Answers);
                // The first mistake takes no picture away, the second one, the third two, and the
                // fourth leaves it at two.
                Assert.Equal(Math.Min(2, mistake - 1), places.Count(static answer => answer.Disabled));
            }

            Assert.Single(places, static answer => answer is { Correct: true, Disabled: false });
            Answer(model, isRight: true);
        });
    }

    [Fact]
    public void A_round_that_is_played_again_can_only_get_better()
    {
        using var driver = new JudgedGame();
        var model = Make(wrongPictures: 2, rounds: 2);
        Answer(model, isRight: false);
        Answer(model, isRight: true);
        // Counted without FinishRound, to see the state between the answer and the end of the
        // round.
        model.CountAnswer(isRight: true);
        Assert.Equal((true, false), (model.IsAnswered, model.IsComplete)); // The praise is still to come.
        model.FinishRound();
        Assert.Equal([false, true], model.CorrectStatuses);

        // Round 0 had a mistake and round 1 had none, so the score starts at 1 of 2. Another
        // mistake in round 0 keeps it at 0.5, a clean replay lifts it to 1, and a mistake in round
        // 1 takes nothing away.
        foreach (var (round, mistakes, score) in new[] { (0, 1, 0.5f), (0, 0, 1), (1, 1, 1) })
        {
            model.ReplayRound(round);
            Assert.Equal((true, false), (model.IsAnswered, model.IsComplete));
            for (var mistake = 0; mistake < mistakes; mistake++)
            {
                Answer(model, isRight: false);
            }

            Answer(model, isRight: true);
            Assert.Equal((true, score), (model.IsComplete, model.Score));
        }
    }

    private static void Answer(MeaningModel model, bool isRight)
    {
        // An answer takes two calls: it is counted first, then the round is finished or tried
        // again.
        model.CountAnswer(isRight);
        if (isRight)
        {
            model.FinishRound();
        }
        else
        {
            model.RetryRound();
        }
    }

    private static MeaningModel Make(int wrongPictures, int rounds) => new([.. Enumerable.Range(0, rounds).Select(round => new MeaningRound(
        new() { Text = "a cow" }, new() { Image = $"right {round}" }, [.. Enumerable.Range(0, wrongPictures).Select(static i => new LpActivityV2.Word { Image = $"wrong {i}" })], "", 0))]);
}
