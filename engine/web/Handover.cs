namespace Zerin.Engine;

/// <summary>What became of a second start of the game.</summary>
public enum Handover
{
    /// <summary>No game runs.</summary>
    NobodyThere,

    /// <summary>The running game has come to the front, with the link.</summary>
    Taken,

    /// <summary>A game runs, but hangs.</summary>
    NoAnswer,
}
