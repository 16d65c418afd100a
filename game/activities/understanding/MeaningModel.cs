using App.Utilities;
using Zerin.Engine;

namespace App.Understanding;

/// <summary>The rounds, what each of them offers, and how they went. Knows neither pictures nor sounds.</summary>
internal sealed class MeaningModel
{
    public const int PicturesInRound = 3;

    // A first mistake takes nothing away: a child may well find the answer by itself.
    private const int MistakesBeforeHelp = 2;

    private readonly IReadOnlyList<MeaningRound> _rounds;
    private readonly IReadOnlyList<RoundAnswer>[] _answers;
    private readonly int[] _wrongAnswers;
    private bool _isReplay;

    public MeaningModel(IReadOnlyList<MeaningRound> rounds)
    {
        _rounds = rounds;
        _answers = [.. rounds.Select(MixAnswers)];
        _wrongAnswers = new int[rounds.Count];
    }

    public int CurrentRound { get; private set; }

    public int TotalRounds => _rounds.Count;

    public IReadOnlyList<MeaningRound> Rounds => _rounds;

    public MeaningRound Round => _rounds[CurrentRound];

    /// <summary>In the same places for the whole game.</summary>
    public IReadOnlyList<RoundAnswer> Answers => _answers[CurrentRound];

    public int WrongAnswers => _wrongAnswers[CurrentRound];

    /// <summary>All rounds are done, or the one that was to be played again.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>All rounds were done at least once.</summary>
    public bool WasCompleted => IsComplete || _isReplay;

    /// <summary>Whether each round was right at the first go.</summary>
    public IReadOnlyList<bool> CorrectStatuses => [.. _wrongAnswers.Select(static count => count == 0)];

    /// <summary>The share of rounds without a mistake.</summary>
    public float Score => _wrongAnswers.Count(static count => count == 0) / (float)TotalRounds;

    /// <summary>A mistake stays in the round, from the second one on with fewer pictures. <see cref="FinishRound"/> follows a right answer.</summary>
    public void RetryRound()
    {
        _wrongAnswers[CurrentRound]++;
        var wrong = Answers.Where(static answer => !answer.Correct && !answer.Disabled).ToArray();
        if (WrongAnswers >= MistakesBeforeHelp && wrong.Length > 0)
        {
            wrong[Dice.Int(0, wrong.Length)].Disabled = true;
        }
    }

    public void FinishRound()
    {
        IsComplete = _isReplay || CurrentRound + 1 == TotalRounds;
        CurrentRound += IsComplete ? 0 : 1;
    }

    /// <summary>Plays a single round again, after all of them.</summary>
    public void ReplayRound(int index) => (CurrentRound, _isReplay, IsComplete) = (index, true, false);

    private static RoundAnswer[] MixAnswers(MeaningRound round)
    {
        RoundAnswer[] answers =
        [
            new(true, round.Right.Image, round.Right.Text),
            .. round.Wrong.Take(PicturesInRound - 1).Select(static word => new RoundAnswer(false, word.Image, word.Text)),
        ];
        DataUtilities.Shuffle(answers);
        return answers;
    }
}
