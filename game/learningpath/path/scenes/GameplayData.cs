using Zerin.State;

namespace App.LearningPath.Scripts;

/// <summary>What the child may do on the path right now.</summary>
public sealed class GameplayData : State
{
    public bool AllowedInput { get; set; } = true;

    /// <summary>A chest waits: everything else is quiet until it is open.</summary>
    public bool FocusOnPrize { get; set; }
}
