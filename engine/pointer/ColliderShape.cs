using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A collider's shape as it stands in the world: a polygon of four corners, or a point, with a rounding radius around
/// it.
/// </summary>
internal readonly record struct ColliderShape(Vector2 A, Vector2 B, Vector2 C, Vector2 D, float Radius)
{
    public Rect Bounds => Rect.Between(
        Vector2.Min(Vector2.Min(A, B), Vector2.Min(C, D)),
        Vector2.Max(Vector2.Max(A, B), Vector2.Max(C, D))).Grown(Radius);

    private Vector2 Centre => (A + C) / 2;

    public static ColliderShape Circle(Vector2 centre, float radius) => new(centre, centre, centre, centre, radius);

    public static ColliderShape Box(Rect box, Matrix3x2 toWorld) => new(
        Vector2.Transform(new(box.Left, box.Bottom), toWorld), Vector2.Transform(new(box.Left, box.Top), toWorld),
        Vector2.Transform(new(box.Right, box.Top), toWorld), Vector2.Transform(new(box.Right, box.Bottom), toWorld), 0);

    public bool Contains(Vector2 point) => Touches(Circle(point, 0));

    /// <summary>They touch unless a line can be drawn between them.</summary>
    public bool Touches(ColliderShape other)
    {
        var nearest = Nearest(other.Centre) - other.Nearest(Centre);
        return !IsApart(other, B - A) && !IsApart(other, C - B) &&
               !IsApart(other, other.B - other.A) && !IsApart(other, other.C - other.B) && !IsApart(other, nearest);
    }

    private bool IsApart(ColliderShape other, Vector2 direction)
    {
        if (direction.LengthSquared() < 1e-12f)
        {
            return false;
        }

        direction = Vector2.Normalize(direction);
        var (low, high) = Reach(direction);
        var (otherLow, otherHigh) = other.Reach(direction);
        return high < otherLow || otherHigh < low;
    }

    private (float Low, float High) Reach(Vector2 direction)
    {
        var (a, b) = (Vector2.Dot(A, direction), Vector2.Dot(B, direction));
        var (c, d) = (Vector2.Dot(C, direction), Vector2.Dot(D, direction));
        return (MathF.Min(MathF.Min(a, b), MathF.Min(c, d)) - Radius, MathF.Max(MathF.Max(a, b), MathF.Max(c, d)) + Radius);
    }

    /// <summary>The corner next to a point.</summary>
    private Vector2 Nearest(Vector2 point)
    {
        var nearest = A;
        foreach (var corner in (ReadOnlySpan<Vector2>)[B, C, D])
        {
            nearest = Vector2.DistanceSquared(corner, point) < Vector2.DistanceSquared(nearest, point) ? corner : nearest;
        }

        return nearest;
    }
}
