using System.Numerics;
using App.Hamster.Scripts.Core;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>Runs through the pipes, around the corners in curves.</summary>
internal sealed class HamsterActor : Component
{
    private const float CurveReach = 0.5f;
    private const int PointsInCurve = 8;

    public const float WalkSpeed = 2.6f;
    public const float RunSpeed = 3.6f;

    public required HamsterFigure Figure { get; init; }

    public void SetPosition(Cell cell)
    {
        Node.LocalPosition = new(cell.Centre, 0);
        Turn(Vector2.UnitX);
    }

    /// <param name="cells">One beside the other.</param>
    /// <param name="speed">In cells a second.</param>
    /// <param name="ct">Stops it where it is.</param>
    public async Task Move(IReadOnlyList<Cell> cells, float speed, CancellationToken ct)
    {
        var way = Smooth(cells);
        Figure.Speed = speed;
        try
        {
            for (var next = 1; next < way.Count;)
            {
                await Loop.NextFrame(ct);
                var left = speed * Time.DeltaTime;
                while (next < way.Count && left > 0)
                {
                    var place = new Vector2(Node.LocalPosition.X, Node.LocalPosition.Y);
                    var distance = Vector2.Distance(place, way[next]);
                    if (distance > 0.001f)
                    {
                        Turn(way[next] - place);
                    }

                    var step = MathF.Min(left, distance);
                    Node.LocalPosition = new(distance > 0 ? Vector2.Lerp(place, way[next], step / distance) : place, 0);
                    left -= step;
                    next += step >= distance ? 1 : 0;
                }
            }
        }
        finally
        {
            Figure.Speed = 0;
        }
    }

    /// <summary>From the middle of the first cell to that of the last; corners are cut round.</summary>
    private static List<Vector2> Smooth(IReadOnlyList<Cell> cells)
    {
        var way = new List<Vector2> { cells[0].Centre };
        for (var i = 1; i < cells.Count - 1; i++)
        {
            var (before, corner, after) = (cells[i - 1].Centre, cells[i].Centre, cells[i + 1].Centre);
            var (from, to) = (Vector2.Lerp(corner, before, CurveReach), Vector2.Lerp(corner, after, CurveReach));
            way.AddRange(Enumerable.Range(0, PointsInCurve + 1).Select(step => (float)step / PointsInCurve)
                .Select(t => Vector2.Lerp(Vector2.Lerp(from, corner, t), Vector2.Lerp(corner, to, t), t)));
        }

        way.Add(cells[^1].Centre);
        return way;
    }

    /// <summary>Its feet stay below where it runs to the left, and it climbs head first.</summary>
    private void Turn(Vector2 way)
    {
        var isLeft = way.X < -0.001f;
        Figure.Node.Scale = new(isLeft ? -1 : 1, 1);
        Figure.Node.Angle = MathF.Atan2(way.Y, MathF.Abs(way.X)) * 180 / MathF.PI * (isLeft ? -1 : 1);
    }
}
