using System.Numerics;

namespace Zerin.Engine;

/// <summary>One finger on the glass in this step.</summary>
public readonly record struct Touch(long Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    internal Vector2 Start { get; init; }

    /// <summary>Seconds of the game's time.</summary>
    internal double Since { get; init; }

    /// <summary>It has come further than one that only rests.</summary>
    internal bool HasLeftStart { get; init; }
}
