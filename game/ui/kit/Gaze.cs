using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// Lets a figure look at the finger, or at what its scene wants it to see. The figure needs the animations "look-x" and
/// "look-y", which turn its face from one side to the other.
/// </summary>
public sealed class Gaze : Component
{
    private const int Track = 5;
    private const float TurnsPerSecond = 3.5f;

    /// <summary>How far off something is when the figure looks there as far as it can, in units of the world.</summary>
    private const float Farthest = 5;

    private readonly SkeletonEntry?[] _looks = new SkeletonEntry?[2];
    private Vector2 _now = new(0.5f);

    public required Skeleton Figure { get; init; }

    /// <summary>Where its eyes are, from the figure's own point, in units of the world.</summary>
    public Vector2 Eyes { get; init; }

    /// <summary>Takes the place of the finger.</summary>
    public Func<Vector2?> Target { get; init; } = static () => null;

    protected override void OnUpdate()
    {
        var place = Camera.Main.ScreenToWorld(Pointer.Position);
        var way = (Target() ?? new(place.X, place.Y)) - Node.LocalToWorld(Eyes);
        var wanted = Vector2.Clamp((way / Farthest / 2) + new Vector2(0.5f), Vector2.Zero, Vector2.One);
        _now = new(Moves.Towards(_now.X, wanted.X, TurnsPerSecond * Time.DeltaTime), Moves.Towards(_now.Y, wanted.Y, TurnsPerSecond * Time.DeltaTime));
        Turn(0, "look-x", _now.X);
        Turn(1, "look-y", _now.Y);
    }

    private void Turn(int axis, string animation, float share)
    {
        if (_looks[axis] is not { } look)
        {
            _looks[axis] = look = Figure.Set(Track + axis, animation, loop: true);
            look.TimeScale = 0;
        }

        look.Time = share * look.Duration;
    }
}
