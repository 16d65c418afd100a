using System.Numerics;

namespace App.ZuvudAzazova.Scripts.Engine;

/// <summary>Tells from its points what a stroke looks like.</summary>
public static class StrokeShapeInterpreter
{
    // In units.
    private const float DeviationThreshold = 0.1f;

    // A shaky hand leaves a straight line here and there.
    private const int ExpectationViolationThreshold = 10;
    private const float VerticalSlopeThreshold = 50;

    public static StrokeShape InterpretStrokeShape(IReadOnlyList<Vector2> strokePoints)
    {
        var (first, last) = (strokePoints[0], strokePoints[^1]);
        var way = last - first;
        if (strokePoints.Skip(1).SkipLast(1).Count(point => DeviationOf(point, first, Slope(first, last)) > DeviationThreshold) > ExpectationViolationThreshold)
        {
            return StrokeShape.Curved;
        }

        if (way.Length() <= DeviationThreshold)
        {
            return StrokeShape.Dot;
        }

        if (MathF.Abs(way.X) <= DeviationThreshold)
        {
            return way.Y <= 0 ? StrokeShape.VerticalDown : StrokeShape.VerticalUp;
        }

        if (MathF.Abs(way.Y) <= DeviationThreshold)
        {
            return way.X > 0 ? StrokeShape.HorizontalRight : StrokeShape.HorizontalLeft;
        }

        return way.Y > 0 ? StrokeShape.DiagonalUp : StrokeShape.DiagonalDown;
    }

    /// <summary>From the line through the first point: to the side where it is steep, else upwards.</summary>
    private static float DeviationOf(Vector2 point, Vector2 first, float slope) => MathF.Abs(slope) < VerticalSlopeThreshold
        ? MathF.Abs(first.Y - (first.X * slope) + (slope * point.X) - point.Y)
        : MathF.Abs(point.X - first.X);

    private static float Slope(Vector2 from, Vector2 to) => to.X == from.X ? float.MaxValue : (to.Y - from.Y) / (to.X - from.X);
}
