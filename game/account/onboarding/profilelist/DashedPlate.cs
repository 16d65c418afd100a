using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Onboarding.ProfileList;

/// <summary>An empty place: a pale card with a dashed edge.</summary>
internal sealed class DashedPlate : Drawing
{
    private const float Width = 8;
    private const float Dash = 30;
    private const float Gap = 24;
    private const int StepsACorner = 6;

    protected override void Draw(Pen pen, Vector2 size)
    {
        var place = new Rect(0, 0, size.X, size.Y).Grown(-Width / 2);
        pen.Fill(Outline.Box(place, Corner.Tile), Colour.White.WithAlpha(0.7f));
        var edge = PointsAround(place, Corner.Tile);
        for (var way = 0f; way < LengthOf(edge); way += Dash + Gap)
        {
            pen.Stroke(Outline.Line([PlaceOn(edge, way), PlaceOn(edge, way + (Dash / 2)), PlaceOn(edge, way + Dash)]), Colour.White, Width);
        }
    }

    private static List<Vector2> PointsAround(Rect place, float radius)
    {
        var inner = place.Grown(-radius);
        Vector2[] corners = [new(inner.Right, inner.Y), new(inner.Right, inner.Top), new(inner.X, inner.Top), new(inner.X, inner.Y)];
        var points = new List<Vector2>();
        for (var i = 0; i <= (corners.Length * (StepsACorner + 1)) - 1; i++)
        {
            var (corner, step) = Math.DivRem(i, StepsACorner + 1);
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * (corner - 1 + (step / (float)StepsACorner)));
            points.Add(corners[corner] + (radius * new Vector2(cos, sin)));
        }

        return [.. points, points[0]];
    }

    private static float LengthOf(List<Vector2> line) => line.Zip(line.Skip(1), Vector2.Distance).Sum();

    private static Vector2 PlaceOn(List<Vector2> line, float way)
    {
        foreach (var (from, to) in line.Zip(line.Skip(1)))
        {
            var length = Vector2.Distance(from, to);
            if (way <= length)
            {
                return Vector2.Lerp(from, to, way / length);
            }

            way -= length;
        }

        return line[0];
    }
}
