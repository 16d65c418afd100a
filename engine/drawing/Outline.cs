using System.Numerics;

namespace Zerin.Engine;

/// <summary>The edge of a shape.</summary>
public sealed class Outline
{
    private Outline() { }

    public static Outline Box(Rect place, float radius = 0) => throw new NotImplementedException();

    /// <summary>A box with a radius for each corner: upper left, upper right, lower right, lower left.</summary>
    public static Outline Box(Rect place, float upperLeft, float upperRight, float lowerRight, float lowerLeft) =>
        throw new NotImplementedException();

    public static Outline Ellipse(Rect place) => throw new NotImplementedException();

    public static Outline Circle(Vector2 centre, float radius) =>
        Ellipse(Rect.Around(centre, new(radius * 2, radius * 2)));

    public static Outline Line(ReadOnlySpan<Vector2> points, bool closed = false, bool smooth = false) =>
        throw new NotImplementedException();

    /// <summary>A path in the notation of SVG, such as "M0 0 L10 0 L5 8 Z".</summary>
    public static Outline Path(string svgPath) => throw new NotImplementedException();

    public Outline Joined(Outline other) => throw new NotImplementedException();

    public Outline Without(Outline other) => throw new NotImplementedException();

    public Outline Common(Outline other) => throw new NotImplementedException();
}
