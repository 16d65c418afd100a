namespace App.BubblePopper.Scripts.Core;

/// <summary>What is to be popped, what comes next, and how it went. Knows neither pictures nor sounds.</summary>
public sealed class BubblePopperDataModel(LpWordBubbles.GetWordBubblesContentResponse content)
{
    // In the order in which they were played.
    private readonly Dictionary<LpWordBubbles.Phase, PhasePlayerData> _answers = [];

    public int CurrentRound { get; private set; }

    public int CurrentPhase { get; private set; }

    /// <summary>In the moment of the last pop. Until <see cref="Reset"/>.</summary>
    public bool FinishedGame => _answers.TryGetValue(CurrentPhaseData, out var answer) && answer.IsAnswered && (!answer.IsCorrect || PhaseWordsDone) && FindNext() is null;

    public int TotalRounds => content.Game.Rounds.Count;

    public LpWordBubbles.Phase CurrentPhaseData => content.Game.Rounds[CurrentRound].Phases[CurrentPhase];

    public PhasePlayerData CurrentPlayerData => _answers[CurrentPhaseData];

    public IEnumerable<LpWordBubbles.Phase> AllPhases => content.Game.Rounds.SelectMany(static round => round.Phases);

    /// <summary>Pictures of what had to be popped, each once.</summary>
    public IEnumerable<string> AllCorrectWords => AllPhases.Select(static phase => phase.CorrectWords[0].Image).Distinct();

    /// <summary>As many bubbles are needed.</summary>
    public int MaxBubblesInAPhase => AllPhases.Max(static phase => phase.CorrectWords.Count + phase.IncorrectWords.Count);

    public bool PhaseWordsDone => CurrentPlayerData.CorrectlyAnswered == CurrentPhaseData.CorrectWords.Count;

    /// <summary>Share of the points of what was played.</summary>
    public float ScoreEarned
    {
        get
        {
            var possible = PointsOf(_answers);
            return possible > 0 ? PointsOf(_answers.Where(static phase => phase.Value.IsCorrect)) / possible : 0;
        }
    }

    /// <summary>Right pops, and those that were possible, of all phases that were begun.</summary>
    public (int Earned, int Possible) ScoreRecord
    {
        get
        {
            var answered = _answers.Where(static phase => phase.Value.IsAnswered).ToArray();
            return (answered.Sum(static phase => phase.Value.CorrectlyAnswered), answered.Sum(static phase => phase.Key.CorrectWords.Count));
        }
    }

    public bool IsCorrectWord(string picture) => CurrentPhaseData.CorrectWords.Any(word => word.Image == picture);

    /// <summary>Forgets how this phase went before.</summary>
    public void StartPhase() => _answers[CurrentPhaseData] = new();

    public bool PlayerChoseAnswer(string picture)
    {
        var (answer, isRight) = (CurrentPlayerData, IsCorrectWord(picture));
        answer.WordAnswers.Add(picture);
        answer.CorrectlyAnswered += isRight ? 1 : 0;
        answer.IsCorrect = isRight;
        return isRight;
    }

    /// <summary>Stays where it is after the last one.</summary>
    public void StartNextRoundOrPhase()
    {
        if (FindNext() is { } next)
        {
            (CurrentRound, CurrentPhase) = next;
            _answers.Remove(CurrentPhaseData); // It may equal an earlier one, and has no answer yet.
        }
    }

    /// <summary>Everything from the beginning.</summary>
    public void Reset()
    {
        _answers.Clear();
        (CurrentRound, CurrentPhase) = (0, 0);
    }

    private static float PointsOf(IEnumerable<KeyValuePair<LpWordBubbles.Phase, PhasePlayerData>> phases) =>
        phases.Sum(static phase => phase.Key.PointsPossible);

    /// <summary>Leaves out what need not be repeated.</summary>
    private (int Round, int Phase)? FindNext()
    {
        var phases = content.Game.Rounds[CurrentRound].Phases;
        for (var phase = CurrentPhase + 1; phase < phases.Count; phase++)
        {
            if (!ShouldSkip(phases[phase]))
            {
                return (CurrentRound, phase);
            }
        }

        return CurrentRound + 1 < TotalRounds ? (CurrentRound + 1, 0) : null;
    }

    /// <summary>A phase that stands in for another one is played when the other one went wrong, or was never played.</summary>
    private bool ShouldSkip(LpWordBubbles.Phase next) =>
        next.AdaptivePhaseFor is { Length: > 0 } name
        && _answers.Where(phase => phase.Key.PhaseName == name).Select(static phase => phase.Value.IsCorrect).FirstOrDefault();
}
