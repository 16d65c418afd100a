using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A wish for where the main camera should look. The highest priority wins, among equals the latest set; changes
/// blend. The camera moves after the updates and before the late ones.
/// </summary>
public sealed class VirtualCamera : Component
{
    // What is left of a distance after the time that damping gives.
    private const float Remainder = 0.01f;

    private bool _hasArrived;

    public int Priority
    {
        get;
        set
        {
            field = value;
            Turn = Game.Current.Views.NextTurn();
        }
    }

    /// <summary>Followed while set, and the own node comes along; else the camera looks at its own node.</summary>
    public Node? Follow { get; set; }

    /// <summary>How far the middle of the view is from what it follows, in units.</summary>
    public Vector2 FramingOffset { get; set; }

    /// <summary>Seconds it takes to catch up with what it follows, for each axis.</summary>
    public Vector2 Damping { get; set; }

    /// <summary>Where the edges of the view may not pass.</summary>
    public Rect? Limits { get; set; }

    /// <summary>Grows each time a priority is set.</summary>
    internal long Turn { get; private set; }

    /// <summary>Catches up with what it follows and gives the middle of the view that it wants.</summary>
    /// <param name="half">From the middle of the view to its corner.</param>
    internal Vector2 Step(float seconds, Vector2 half)
    {
        if (Follow is { IsAlive: true })
        {
            var goal = Flat(Follow.Position) + FramingOffset;
            var left = goal - Flat(Node.Position);
            var place = _hasArrived ? goal - (left * Remaining(seconds)) : goal;
            Node.Position = new(place, Node.Position.Z);
        }

        _hasArrived = true;
        return Inside(Flat(Node.Position), half);
    }

    protected internal override void OnEnable()
    {
        _hasArrived = false;
        Game.Current.Views.Add(this);
    }

    protected internal override void OnDisable() => Game.Current.Views.Remove(this);

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private Vector2 Remaining(float seconds) => new(Remaining(seconds, Damping.X), Remaining(seconds, Damping.Y));

    private static float Remaining(float seconds, float damping) =>
        damping <= 0 ? 0 : MathF.Pow(Remainder, seconds / damping);

    private Vector2 Inside(Vector2 place, Vector2 half)
    {
        if (Limits is not { } limits)
        {
            return place;
        }

        var room = Vector2.Max(Vector2.Zero, (limits.Size / 2) - half);
        return Vector2.Clamp(place, limits.Centre - room, limits.Centre + room);
    }
}
