using App.Understanding;
using App.Utilities;
using Zerin.Engine;

namespace App.Activities.Understanding;

/// <summary>The rounds, what each of them offers, and how they went. Knows neither pictures nor sounds.</summary>
internal sealed class MeaningModel
{
    public const int PicturesInRound = 3;

    // A first mistake takes nothing away: a child may well find the answer by itself.
    public const int MistakesBeforeHelp = 2;

    private readonly IReadOnlyList<MeaningRound> _rounds;
    private readonly IReadOnlyList<RoundAnswer>[] _answers;
    private readonly int[] _wrongAnswers;
    private readonly bool[] _isDone;
    private readonly bool[] _wentWell;
    private bool _hasErred;
    private bool _isReplay;

    public MeaningModel(IReadOnlyList<MeaningRound> rounds)
    {
        _rounds = rounds;
        _answers = [.. rounds.Select(MixAnswers)];
        _wrongAnswers = new int[rounds.Count];
        _isDone = new bool[rounds.Count];
        _wentWell = new bool[rounds.Count];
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

    /// <summary>Each round has its answer, however much there is still to be seen and heard.</summary>
    public bool IsAnswered => Array.TrueForAll(_isDone, static isDone => isDone);

    /// <summary>Whether each round was once done without a mistake.</summary>
    public IReadOnlyList<bool> CorrectStatuses => _wentWell;

    /// <summary>The share of rounds without a mistake. Those to come have none yet.</summary>
    public float Score => Enumerable.Range(0, TotalRounds).Count(round => _wentWell[round] || _wrongAnswers[round] == 0) / (float)TotalRounds;

    /// <summary>In the moment of the tap. <see cref="FinishRound"/> or <see cref="RetryRound"/> follows.</summary>
    public void CountAnswer(bool isRight)
    {
        _hasErred |= !isRight;
        _isDone[CurrentRound] |= isRight;
        _wentWell[CurrentRound] |= isRight && !_hasErred;
        _wrongAnswers[CurrentRound] += isRight ? 0 : 1;
    }

    /// <summary>A mistake stays in the round, from the second one on with fewer pictures.</summary>
    public void RetryRound()
    {
        var wrong = Answers.Where(static answer => !answer.Correct && !answer.Disabled).ToArray();
        if (WrongAnswers >= MistakesBeforeHelp && wrong.Length > 0)
        {
            wrong[Dice.Int(0, wrong.Length)].Disabled = true;
        }
    }

    public void FinishRound()
    {
        _hasErred = false;
        IsComplete = _isReplay || CurrentRound + 1 == TotalRounds;
        CurrentRound += IsComplete ? 0 : 1;
    }

    /// <summary>Plays a single round again, after all of them.</summary>
    public void ReplayRound(int index) => (CurrentRound, _isReplay, IsComplete) = (index, true, false);

    /// <summary>Plays all rounds again, with all their pictures.</summary>
    public void Restart()
    {
        Array.Clear(_wrongAnswers);
        Array.Clear(_isDone);
        Array.Clear(_wentWell);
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
