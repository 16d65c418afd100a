using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// One thing that a picture consists of. Two that are equal change the pixels below them in the same way, so it has everything on
/// which that depends.
/// </summary>
/// <param name="Around">No pixel beyond changes. Whole pixels at which it is cut off are part of it.</param>
/// <param name="What">The print or the ink.</param>
/// <param name="Version">The state of what it shows.</param>
/// <param name="Kind">How a print lies.</param>
/// <param name="Part">Of the sheet; the box of a shape.</param>
/// <param name="Place">Turns its pixels into those of the surface.</param>
/// <param name="Amount">How much of ink is seen; the radius of a shape.</param>
/// <param name="Degrees">Of a shape.</param>
/// <param name="IsIndivisible">Where only a part of it is drawn, the pixels there may come out a little different.</param>
internal readonly record struct Mark(
    MarkKind Is, SKRectI Around, object? What = null, int Version = 0, BatchKind Kind = default, SKRect Part = default,
    Matrix3x2 Place = default, SKColor Tint = default, float Amount = 0, float Degrees = 0, bool IsIndivisible = false)
{
    // A way of such steps, in pixels, looks as smooth as any.
    private const float LeastSeen = 0.25f;

    public ClipShape Shape => new(Part, Amount, Place, Degrees);

    /// <summary>Nothing behind it is seen.</summary>
    public bool IsSolid => Is == MarkKind.Fill || (Is == MarkKind.Print && Kind is { IsOpaque: true, IsExact: true, Filter: null } && Tint == SKColors.White);

    /// <summary>The same print, so near that nobody sees how it moves: leaves in the wind, or a cloud.</summary>
    public bool IsHardlyMovedTo(in Mark other)
    {
        if (Is != MarkKind.Print || !ReferenceEquals(What, other.What) || Place == other.Place || other with { Around = Around, Place = Place } != this)
        {
            return false;
        }

        var way = other.Place - Place;
        var (along, down) = (new Vector2(way.M11, way.M12) * Part.Width, new Vector2(way.M21, way.M22) * Part.Height);
        return IsUnseen(way.Translation) && IsUnseen(way.Translation + along) && IsUnseen(way.Translation + down) &&
               IsUnseen(way.Translation + along + down);
    }

    /// <summary>The same thing, though it may have moved.</summary>
    public bool IsSameAs(in Mark other) => Is == other.Is && ReferenceEquals(What, other.What);

    private static bool IsUnseen(Vector2 way) => way.LengthSquared() < LeastSeen * LeastSeen;
}
