using System.Numerics;

namespace Zerin.Engine;

/// <summary>One finger on the glass in this step.</summary>
public readonly record struct Touch(long Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    // A palm rests longer than any tap takes, and shifts a little. In seconds and pixels.
    private const double LongestTapSeconds = 1;
    private const float LongestShift = 30;

    // A hand lies down on the frame before one of its fingers taps.
    private const float EdgeWidth = 50;

    internal Vector2 Start { get; init; }

    /// <summary>Seconds of the game's time.</summary>
    internal double Since { get; init; }

    /// <summary>It has come further than one that only rests.</summary>
    internal bool HasLeftStart { get; private init; }

    /// <summary>It came while the pointer only lay there, and it isn't clear yet who was meant.</summary>
    internal bool IsUndecided { get; init; }

    /// <summary>For what it touches, the pointer only lies on the ground.</summary>
    internal bool IsInFront { get; init; }

    /// <summary>It does what a palm does.</summary>
    internal bool Lies => !HasLeftStart && (IsAtEdge(Start) || Game.Current.Now - Since > LongestTapSeconds);

    internal Touch MovedTo(Vector2 place) => this with
    {
        Position = place,
        Delta = Delta + place - Position,
        Phase = TouchPhase.Moved,
        HasLeftStart = HasLeftStart || Vector2.Distance(place, Start) > LongestShift,
    };

    /// <summary>
    /// A fingertip and its hand come to the glass in either order. The one that moves away was meant; where both slide along, or
    /// one taps, the upper one: the hand lies below its fingers. Two that move against each other pinch. On the ground a hand may
    /// lie anywhere, and roll.
    /// </summary>
    internal bool IsMeantInsteadOf(Touch first)
    {
        var (way, other) = (Position - Start, first.Position - first.Start);
        var isAbove = Position.Y > first.Position.Y;
        return IsInFront ? HasLeftStart || Phase == TouchPhase.Ended : HasLeftStart || first.HasLeftStart
            ? way.Length() > 2 * other.Length() || (isAbove && way.Length() > other.Length() / 2 && Vector2.Dot(way, other) > 0)
            : Phase == TouchPhase.Ended && (isAbove || first.Lies);
    }

    private static bool IsAtEdge(Vector2 place) => Vector2.Clamp(place, new(EdgeWidth), Screen.Size - new Vector2(EdgeWidth)) != place;
}
