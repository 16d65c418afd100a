using System.Numerics;

namespace Zerin.Engine;

/// <summary>An upright rectangle by its lower left corner. In drawings, where y counts down, that corner is the upper left one.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Left => X;
    public float Right => X + Width;
    public float Bottom => Y;
    public float Top => Y + Height;
    public Vector2 Size => new(Width, Height);
    public Vector2 Centre => new(X + (Width / 2), Y + (Height / 2));

    public static Rect Around(Vector2 centre, Vector2 size) =>
        new(centre.X - (size.X / 2), centre.Y - (size.Y / 2), size.X, size.Y);

    public static Rect Between(Vector2 lowest, Vector2 highest) =>
        new(lowest.X, lowest.Y, highest.X - lowest.X, highest.Y - lowest.Y);

    /// <summary>The same in other units.</summary>
    public static Rect operator *(Rect rect, float scale) =>
        new(rect.X * scale, rect.Y * scale, rect.Width * scale, rect.Height * scale);

    public bool Contains(Vector2 point) => point.X >= X && point.X <= Right && point.Y >= Y && point.Y <= Top;

    /// <summary>But for errors of rounding.</summary>
    public bool Encloses(Rect other) => Grown(0.001f) is var grown && grown.Contains(new Vector2(other.Left, other.Bottom)) && grown.Contains(new Vector2(other.Right, other.Top));

    public bool Overlaps(Rect other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;

    public Rect Grown(float by) => new(X - by, Y - by, Width + (2 * by), Height + (2 * by));

    /// <summary>The upright rectangle around this one after it was moved, scaled or turned.</summary>
    public Rect Through(in Matrix3x2 matrix)
    {
        var (a, b) = (Vector2.Transform(new(Left, Bottom), matrix), Vector2.Transform(new(Right, Bottom), matrix));
        var (c, d) = (Vector2.Transform(new(Left, Top), matrix), Vector2.Transform(new(Right, Top), matrix));
        return Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    /// <summary>What of it lies within the other one; without any size where that is nothing.</summary>
    public Rect Within(Rect other)
    {
        var (lowest, highest) = (new Vector2(other.Left, other.Bottom), new Vector2(other.Right, other.Top));
        var (low, high) = (new Vector2(Left, Bottom), new Vector2(Right, Top));
        var (from, to) = (Vector2.Clamp(low, lowest, highest), Vector2.Clamp(high, lowest, highest));
        return (from, to) == (low, high) ? this : Between(from, to);
    }

    public Rect Joined(Rect other) => Between(
        Vector2.Min(new(X, Y), new(other.X, other.Y)),
        Vector2.Max(new(Right, Top), new(other.Right, other.Top)));
}
