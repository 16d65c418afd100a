using Zerin.BookPlayer.V3.Interfaces;

namespace App.Activities.Books.Turns;

/// <summary>A page under a finger: the finger moves the book's clock through the turn.</summary>
public sealed class HeldPage(IECSTimelineController clock)
{
    private double _turn;
    private bool _turnsOn;

    public bool IsHeld { get; private set; }

    /// <summary>Where the child was reading when it took the page.</summary>
    public double ReadUntil { get; private set; }

    /// <param name="turn">When this page turns by itself.</param>
    /// <param name="turnsOn">It lies on the right; else it comes back from the left.</param>
    public void Take(double turn, bool turnsOn)
    {
        (_turn, _turnsOn, ReadUntil, IsHeld) = (turn, turnsOn, clock.GetTimeValue(), true);
        Move(0);
    }

    /// <param name="share">Of the way to the other side.</param>
    public void Move(float share) => clock.SetTimeValue(_turn + (TurnSet.TurnSeconds * (_turnsOn ? share : 1 - share)));

    public void Release() => IsHeld = false;
}
