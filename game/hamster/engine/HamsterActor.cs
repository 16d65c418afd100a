using System.Numerics;
using App.Hamster.Core;
using App.Hamster.Engine;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>Runs through the pipes from cell to cell, around the corners in curves.</summary>
internal sealed class HamsterActor : Component
{
    private const int PointsInCurve = 8;
    private const float LeapSeconds = 0.55f;
    private const float LeapHeight = 1.1f;

    public const float WalkSpeed = 2.6f;
    public const float RunSpeed = 3.6f;

    // What a frame still had to give when a step ended: the next one begins with it, so that no cell is felt.
    private float _left;

    public required HamsterFigure Figure { get; init; }

    private Vector2 Place
    {
        get => new(Node.LocalPosition.X, Node.LocalPosition.Y);
        set => Node.LocalPosition = new(value, 0);
    }

    public void SetPosition(Cell cell)
    {
        Place = cell.Centre;
        Turn(Vector2.UnitX);
    }

    /// <summary>From where it is, through the cell it stands in, up to the edge of the one beside it.</summary>
    /// <param name="speed">In cells a second.</param>
    public Task Step(Cell here, Cell next, float speed, CancellationToken ct)
    {
        var (start, corner, end) = (Place, here.Centre, (here.Centre + next.Centre) / 2);
        return Move(Enumerable.Range(1, PointsInCurve).Select(static step => (float)step / PointsInCurve)
            .Select(t => Vector2.Lerp(Vector2.Lerp(start, corner, t), Vector2.Lerp(corner, end, t), t)), speed, ct);
    }

    /// <summary>To the middle of the cell it stands in.</summary>
    public Task Settle(Cell here, float speed, CancellationToken ct) => Move([here.Centre], speed, ct);

    /// <summary>Through the air, where no pipe leads.</summary>
    public async Task Leap(Cell goal, CancellationToken ct)
    {
        var (start, end) = (Place, goal.Centre);
        Turn(new(end.X - start.X, 0));
        for (var t = 0f; t < 1; t += Time.DeltaTime / LeapSeconds)
        {
            Place = Vector2.Lerp(start, end, t) + new Vector2(0, 4 * LeapHeight * t * (1 - t));
            await Loop.NextFrame(ct);
        }

        SetPosition(goal);
    }

    private async Task Move(IEnumerable<Vector2> way, float speed, CancellationToken ct)
    {
        Figure.Speed = speed;
        try
        {
            foreach (var point in way)
            {
                while (Vector2.Distance(Place, point) is > 0.001f and var distance)
                {
                    if (_left <= 0)
                    {
                        await Loop.NextFrame(ct);
                        _left = speed * Time.DeltaTime;
                    }

                    var step = MathF.Min(_left, distance);
                    Turn(point - Place);
                    Place = Vector2.Lerp(Place, point, step / distance);
                    _left -= step;
                }
            }
        }
        finally
        {
            Figure.Speed = 0;
        }
    }

    /// <summary>Its feet stay below where it runs to the left, and it climbs head first.</summary>
    private void Turn(Vector2 way)
    {
        var isLeft = way.X < -0.001f;
        Figure.Node.Scale = new(isLeft ? -1 : 1, 1);
        Figure.Node.Angle = MathF.Atan2(way.Y, MathF.Abs(way.X)) * 180 / MathF.PI * (isLeft ? -1 : 1);
    }
}
