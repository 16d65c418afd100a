namespace App.SequencingBites.Scripts.Core;

public enum SequencingBitesGameState
{
    PlayingTargetWord = 0,
    PlayingVO = 1,
    AwaitingPlayerAction = 2,
    PlayerMoving = 3,

    /// <summary>The machine looks at the answer, and nothing can be moved.</summary>
    GivingFeedback = 4,
}
