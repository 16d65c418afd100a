using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>The edge of a shape.</summary>
public sealed class Outline
{
    private Outline(SKPath path) => Shape = path;

    internal SKPath Shape { get; }

    public static Outline Box(Rect place, float radius = 0) => Box(place, radius, radius, radius, radius);

    /// <summary>A box with a radius for each corner: upper left, upper right, lower right, lower left.</summary>
    public static Outline Box(Rect place, float upperLeft, float upperRight, float lowerRight, float lowerLeft)
    {
        using var box = new SKRoundRect();
        box.SetRectRadii(ToSkia(place),
        [
            new(upperLeft, upperLeft), new(upperRight, upperRight), new(lowerRight, lowerRight), new(lowerLeft, lowerLeft),
        ]);
        return Build(path => path.AddRoundRect(box));
    }

    public static Outline Ellipse(Rect place) => Build(path => path.AddOval(ToSkia(place)));

    public static Outline Circle(Vector2 centre, float radius) =>
        Ellipse(Rect.Around(centre, new(radius * 2, radius * 2)));

    public static Outline Line(ReadOnlySpan<Vector2> points, bool closed = false, bool smooth = false)
    {
        using var path = new SKPathBuilder();
        if (points.Length > 0)
        {
            path.MoveTo(points[0].X, points[0].Y);
        }

        var last = closed ? points.Length : points.Length - 1;
        for (var i = 0; i < last; i++)
        {
            var (from, to) = (points[i], points[(i + 1) % points.Length]);
            if (smooth)
            {
                // Leaves each point in the direction from its neighbour before to the one behind.
                var before = i > 0 ? points[i - 1] : closed ? points[^1] : from;
                var behind = i + 2 < points.Length || closed ? points[(i + 2) % points.Length] : to;
                var (leave, arrive) = (from + ((to - before) / 6), to - ((behind - from) / 6));
                path.CubicTo(leave.X, leave.Y, arrive.X, arrive.Y, to.X, to.Y);
            }
            else
            {
                path.LineTo(to.X, to.Y);
            }
        }

        if (closed)
        {
            path.Close();
        }

        return new(path.Detach());
    }

    /// <summary>A path in the notation of SVG, such as "M0 0 L10 0 L5 8 Z".</summary>
    public static Outline Path(string svgPath) =>
        new(SKPath.ParseSvgPathData(svgPath) ?? throw new FormatException($"'{svgPath}' is no path."));

    // Skia gives none for shapes that it can't work out, such as ones with endless numbers.
    public Outline Joined(Outline other) => new(Shape.Op(other.Shape, SKPathOp.Union) ?? new SKPath());

    internal static SKRect ToSkia(Rect place) => new(place.Left, place.Bottom, place.Right, place.Top);

    private static Outline Build(Action<SKPathBuilder> add)
    {
        using var path = new SKPathBuilder();
        add(path);
        return new(path.Detach());
    }
}
