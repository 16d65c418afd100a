using App.Understanding;
using App.Utilities;
using Zerin.Engine;

namespace App.Activities.Understanding;

/// <summary>The rounds, what each of them offers, and how they went. Knows neither pictures nor sounds.</summary>
internal sealed class MeaningModel
{
    public const int PicturesInRound = 3;

    // A first mistake takes nothing away: a child may well find the answer by itself.
    private const int MistakesBeforeHelp = 2;

    private readonly IReadOnlyList<MeaningRound> _rounds;
    private readonly IReadOnlyList<RoundAnswer>[] _answers;
    private readonly int[] _wrongAnswers;
    private readonly bool[] _isDone;
    private bool _isReplay;
    private float _earlierScore;

    public MeaningModel(IReadOnlyList<MeaningRound> rounds)
    {
        _rounds = rounds;
        _answers = [.. rounds.Select(MixAnswers)];
        _wrongAnswers = new int[rounds.Count];
        _isDone = new bool[rounds.Count];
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
    public bool WasCompleted { get; private set; }

    /// <summary>Whether each round was right at the first go.</summary>
    public IReadOnlyList<bool> CorrectStatuses => [.. _wrongAnswers.Select(static count => count == 0)];

    /// <summary>The share of rounds that were done without a mistake; of the better try, where all were played again.</summary>
    public float Score => MathF.Max(_earlierScore, _isDone.Zip(_wrongAnswers).Count(static round => round is (true, 0)) / (float)TotalRounds);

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
        _isDone[CurrentRound] = true;
        IsComplete = _isReplay || CurrentRound + 1 == TotalRounds;
        WasCompleted |= IsComplete;
        CurrentRound += IsComplete ? 0 : 1;
    }

    /// <summary>Plays a single round again, after all of them.</summary>
    public void ReplayRound(int index) => (CurrentRound, _isReplay, IsComplete) = (index, true, false);

    /// <summary>Plays all rounds again, with all their pictures.</summary>
    public void Restart()
    {
        _earlierScore = Score;
        Array.Clear(_wrongAnswers);
        Array.Clear(_isDone);
        foreach (var answer in _answers.SelectMany(static round => round))
        {
            answer.Disabled = false;
        }

        (CurrentRound, _isReplay, IsComplete) = (0, false, false);
    }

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
