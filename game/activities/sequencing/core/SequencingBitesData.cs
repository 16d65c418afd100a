using Zerin.State;

namespace App.SequencingBites.Scripts.Core;

public sealed class SequencingBitesData : State
{
    public required LpSequencingBites.GetSequencingBitesContentResponse Payload { get; init; }

    /// <summary>2 for a round that was answered right, at whichever attempt, and 0 for others.</summary>
    public required int[] RoundResults { get; init; }

    /// <summary>-1 is the tutorial.</summary>
    public int CurrentRound { get; set; } = -1;

    /// <summary>-1 is the round itself, 0 the first attempt after a wrong answer.</summary>
    public int CurrentFeedbackRound { get; set; } = -1;

    /// <summary>The last round is over: whatever follows, the game was played to its end.</summary>
    public bool IsGameFinished { get; set; }

    public SequencingBitesGameState CurrentGameState { get; set; }

    /// <summary>One for each slot; null where it is empty.</summary>
    public LpSequencingBites.Tile?[] CurrentSlotsResult { get; set; } = [];

    public string PetLabel { get; set; } = "";

    public string PetColor { get; set; } = "";
}
