using Zerin.State;

namespace App.ZuvudAzazova.Scripts.Core;

/// <summary>Which letter of which round is traced, and what went wrong so far.</summary>
public sealed class MrtModel : Model<MrtState>
{
    private const int MostStars = 3;
    private const double ErrorsForThreeStars = 0.5;
    private const double ErrorsForTwoStars = 1.5;

    private int _scoredStrokesCount;

    public MrtModel(LpTracing.Game game) : base(new MrtState()) => (State.Letters, State.Rounds) = (game.Characters, game.Rounds);

    public IReadOnlyList<string> Letters => State.Letters;

    public IReadOnlyList<LpTracing.Round> Rounds => State.Rounds;

    public int ErrorsMade => State.ErrorsMade;

    public int CurrentRoundIndex => State.CurrentRoundIndex;

    public int CurrentLetterIndex => State.CurrentLetterIndex;

    public LpTracing.Round CurrentRound => Rounds[CurrentRoundIndex];

    public bool IsLastRound => CurrentRoundIndex >= Rounds.Count - 1;

    public void SetCurrentRoundIndex(int index) => (State.CurrentRoundIndex, State.CurrentLetterIndex) = (index, 0);

    public void IncrementCurrentLetterIndex() => State.CurrentLetterIndex++;

    /// <summary>Practice costs nothing.</summary>
    public void LogError() => State.ErrorsMade += CurrentRound.IsScoringRound ? 1 : 0;

    public void ResetErrors() => State.ErrorsMade = 0;

    public void SetScoredStrokesCount(IReadOnlyDictionary<string, int> letterStrokeCounts) => _scoredStrokesCount = Rounds
        .Where(static round => round.IsScoringRound)
        .Sum(round => round.TargetWord.Sum(letter => letterStrokeCounts[$"{letter}"]));

    /// <summary>Stars, from 1 to 3, by the errors for each stroke.</summary>
    public int CalculateScore() => _scoredStrokesCount == 0 ? MostStars : ((double)ErrorsMade / _scoredStrokesCount) switch
    {
        <= ErrorsForThreeStars => MostStars,
        > ErrorsForTwoStars => 1,
        _ => 2,
    };
}
