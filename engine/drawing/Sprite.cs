using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A picture that can be placed: a part of a texture, or a drawing that stays sharp at every size. The pivot is a
/// share of its size from the lower left corner.
/// </summary>
public sealed class Sprite
{
    private Sprite() { }

    public string Name { get; init; } = "";

    /// <summary>Null for a drawing.</summary>
    public Texture? Texture { get; private init; }

    /// <summary>Its part of the texture in pixels, from the lower left corner.</summary>
    public Rect Rect { get; private init; }
    public Vector2 Pivot { get; private init; }
    public float PixelsPerUnit { get; private init; } = 100;

    /// <summary>Size in pixels.</summary>
    public Vector2 Size => Rect.Size;

    /// <summary>Its extent around the pivot, in units.</summary>
    public Rect Bounds => new(
        -Rect.Width * Pivot.X / PixelsPerUnit, -Rect.Height * Pivot.Y / PixelsPerUnit,
        Rect.Width / PixelsPerUnit, Rect.Height / PixelsPerUnit);

    public static Sprite Create(Texture texture, Rect? part = null, Vector2? pivot = null, float pixelsPerUnit = 100) =>
        throw new NotImplementedException();

    /// <summary>A drawing of the given size in pixels. The pen's origin is the upper left corner, y goes down.</summary>
    public static Sprite Draw(float width, float height, Action<IPen> draw, Vector2? pivot = null) =>
        throw new NotImplementedException();

    /// <summary>A drawing from SVG text. Null when it can't be read.</summary>
    public static Sprite? FromSvg(string svg, Vector2? pivot = null, float pixelsPerUnit = 100) =>
        throw new NotImplementedException();
}
