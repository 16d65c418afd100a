using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// A picture that can be placed: a part of a texture, or a drawing that stays sharp at every size. The pivot is a
/// share of its size from the lower left corner.
/// </summary>
public sealed class Sprite
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    // Shadows and glows may reach that far over the edge.
    private const float MostOverhang = 200;

    private Sprite() => Look = this;

    public string Name { get; internal set; } = "";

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

    /// <summary>The steps of a drawing, from its upper left corner.</summary>
    internal SKPicture? Recording { get; private init; }

    /// <summary>Where the recording leaves any colour, its shadows included.</summary>
    internal SKRect DrawnArea => Recording?.CullRect ?? new SKRect(0, 0, Size.X, Size.Y);

    /// <summary>The sprite whose prints this one shares: another one of the same part of a texture, or itself.</summary>
    internal Sprite Look { get; private set; }

    /// <summary>What it hides, once it has been shown in a large size.</summary>
    internal SolidArea? Solid { get; set; }

    /// <summary>A texture, or what of the part lies on it.</summary>
    public static Sprite Create(Texture texture, Rect? part = null, Vector2? pivot = null, float pixelsPerUnit = 100)
    {
        var whole = new Rect(0, 0, texture.Width, texture.Height);
        var sprite = new Sprite
        {
            Texture = texture,
            Rect = part?.Within(whole) ?? whole,
            Pivot = pivot ?? Middle,
            PixelsPerUnit = pixelsPerUnit,
        };
        sprite.Look = texture.FirstOf(sprite.Rect, sprite);
        return sprite;
    }

    /// <summary>A drawing of the given size in pixels. The pen's origin is the upper left corner, y goes down.</summary>
    public static Sprite Draw(float width, float height, Action<Pen> draw, Vector2? pivot = null) =>
        Record(new(width, height), MostOverhang, draw, pivot ?? Middle);

    /// <summary>A drawing from SVG text. Null when it can't be read.</summary>
    public static Sprite? FromSvg(string svg, Vector2? pivot = null, float pixelsPerUnit = 100) =>
        SvgReader.ReadShared(svg, out var size) is not { } recording ? null : new()
        {
            Recording = recording,
            Rect = new(0, 0, size.X, size.Y),
            Pivot = pivot ?? Middle,
            PixelsPerUnit = pixelsPerUnit,
        };

    internal static Sprite Record(Vector2 size, float overhang, Action<Pen> draw, Vector2 pivot) => Record(
        size,
        overhang,
        canvas =>
        {
            using var pen = new Pen(canvas);
            draw(pen);
        },
        pivot);

    internal static Sprite Record(Vector2 size, float overhang, Action<SKCanvas> draw, Vector2 pivot)
    {
        var most = new SKRect(-overhang, -overhang, size.X + overhang, size.Y + overhang);
        using var recorder = new SKPictureRecorder();
        // With the tree of its steps a recording knows which area it really covers.
        draw(recorder.BeginRecording(most, useRTree: true));
        return new() { Recording = recorder.EndRecording(), Rect = new(0, 0, size.X, size.Y), Pivot = pivot };
    }
}
