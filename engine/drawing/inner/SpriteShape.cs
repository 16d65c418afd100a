using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Remembers where a sprite can be seen.</summary>
internal sealed class SpriteShape
{
    // Finer than any finger.
    private const float LongerSide = 256;
    private const byte LeastAlpha = 25;

    private static readonly ConditionalWeakTable<SKPicture, SpriteShape> Drawings = [];

    private readonly int _width;
    private readonly int _height;
    private readonly bool[] _isCovered;

    private SpriteShape(Sprite sprite)
    {
        var scale = MathF.Min(1, LongerSide / MathF.Max(sprite.Size.X, sprite.Size.Y));
        (_width, _height) = (Math.Max(1, (int)(sprite.Size.X * scale)), Math.Max(1, (int)(sprite.Size.Y * scale)));
        using var bitmap = new SKBitmap(_width, _height);
        using var canvas = new SKCanvas(bitmap);
        using var pen = new Pen(canvas);
        pen.Sprite(sprite, new(0, 0, _width, _height));
        canvas.Flush();
        _isCovered = Array.ConvertAll(bitmap.Pixels, static pixel => pixel.Alpha >= LeastAlpha);
    }

    /// <summary>That of a drawing, which never changes, is found once.</summary>
    public static SpriteShape Of(Sprite sprite) =>
        sprite.Recording is { } drawing ? Drawings.GetValue(drawing, _ => new(sprite)) : new(sprite);

    /// <summary>Asks for a point by its shares of the size, from the lower left corner.</summary>
    public bool Covers(Vector2 share)
    {
        var x = Math.Clamp((int)(share.X * _width), 0, _width - 1);
        var y = Math.Clamp((int)((1 - share.Y) * _height), 0, _height - 1);
        return _isCovered[(y * _width) + x];
    }
}
