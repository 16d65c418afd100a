using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Draws shapes, texts and pictures. Its origin is the upper left corner, y goes down, as in SVG.</summary>
public sealed class Pen : IDisposable
{
    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    private readonly SKCanvas _canvas;

    internal Pen(SKCanvas canvas) => _canvas = canvas;

    public void Fill(Outline outline, Ink ink)
    {
        using var shader = Load(ink);
        _paint.Style = SKPaintStyle.Fill;
        _canvas.DrawPath(outline.Shape, _paint);
        _paint.Shader = null;
    }

    public void Stroke(Outline outline, Ink ink, float width)
    {
        using var shader = Load(ink);
        _paint.Style = SKPaintStyle.Stroke;
        _paint.StrokeWidth = width;
        _canvas.DrawPath(outline.Shape, _paint);
        _paint.Shader = null;
    }

    /// <summary>The shape as a soft shadow: moved down, blurred, in the given colour.</summary>
    public void Shadow(Outline outline, float offset, float blur, Colour colour)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, MathF.Max(blur, 0.01f));
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(colour), MaskFilter = soft };
        _canvas.Save();
        _canvas.Translate(0, offset);
        _canvas.DrawPath(outline.Shape, paint);
        _canvas.Restore();
    }

    public void Sprite(Sprite sprite, Rect place, Colour? tint = null)
    {
        using var filter = tint is { } colour ? SKColorFilter.CreateBlendMode(ToSkia(colour), SKBlendMode.Modulate) : null;
        Draw(sprite, place, filter);
    }

    /// <summary>A line around the sprite's own shape, to be drawn before the sprite.</summary>
    public void Halo(Sprite sprite, Rect place, float width, Colour colour)
    {
        if (width <= 0)
        {
            using var covered = SKColorFilter.CreateBlendMode(ToSkia(colour), SKBlendMode.SrcIn);
            Draw(sprite, place, covered);
            return;
        }

        // So many copies side by side differ from a round line by less than a fifth of a pixel.
        var directions = (int)Math.Clamp(MathF.Ceiling(MathF.PI / MathF.Acos(1 - (0.2f / MathF.Max(width, 0.2f)))), 4, 16);
        using var shape = Silhouette(sprite, place.Size, colour with { A = 1 });
        using var layer = Layer(colour.A);
        for (var i = 0; i < directions; i++)
        {
            var (y, x) = MathF.SinCos(i * 2 * MathF.PI / directions);
            var copy = SKRect.Create(place.X + (x * width), place.Y + (y * width), place.Width, place.Height);
            _canvas.DrawImage(shape, copy, new SKSamplingOptions(SKFilterMode.Linear));
        }
    }

    public void Text(string text, Font font, float size, Vector2 middle, Colour colour)
    {
        using var block = new TextBlock();
        block.Lay(new TextStyle(text, font, size) { Align = TextAlign.Centre });
        // The first line stands on whole pixels, where it is sharpest.
        var (matrix, line) = (_canvas.TotalMatrix, block.FirstBaseline);
        var baseline = matrix.TransY + ((middle.Y + line) * matrix.ScaleY);
        var shift = matrix is { SkewX: 0, SkewY: 0, ScaleY: > 0 } ? (MathF.Round(baseline) - baseline) / matrix.ScaleY : 0;
        _canvas.Save();
        _canvas.Translate(middle.X, middle.Y + shift);
        block.Draw(_canvas, ToSkia(colour), share: 1);
        _canvas.Restore();
    }

    /// <summary>Everything drawn until the result is disposed stays inside the outline.</summary>
    public IDisposable Inside(Outline outline)
    {
        var count = _canvas.Save();
        _canvas.ClipPath(outline.Shape, SKClipOperation.Intersect, antialias: true);
        return new Back(_canvas, count);
    }

    /// <summary>Everything drawn until the result is disposed is moved, turned and scaled.</summary>
    public IDisposable Moved(Vector2 by, float degrees = 0, float scaleX = 1, float scaleY = 1)
    {
        var count = _canvas.Save();
        _canvas.Translate(by.X, by.Y);
        _canvas.RotateDegrees(degrees);
        _canvas.Scale(scaleX, scaleY);
        return new Back(_canvas, count);
    }

    /// <summary>Everything drawn until the result is disposed is put together first and then laid on with that strength and blur.</summary>
    public IDisposable Layer(float alpha = 1, float blur = 0)
    {
        using var filter = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(alpha * 255)), ImageFilter = filter };
        return new Back(_canvas, _canvas.SaveLayer(paint));
    }

    // It ends with who made it, and not with who draws.
    void IDisposable.Dispose() => _paint.Dispose();

    internal static SKColor ToSkia(Colour colour) =>
        new(ToByte(colour.R), ToByte(colour.G), ToByte(colour.B), ToByte(colour.A));

    /// <summary>Where the sprite covers something, in one colour.</summary>
    private static SKImage Silhouette(Sprite sprite, Vector2 size, Colour colour)
    {
        // Drawings stay sharp in the largest windows; the others have no finer pixels.
        var pixels = Vector2.Max(Vector2.One, sprite.Texture is null ? size * 2 : Vector2.Min(size * 2, sprite.Size));
        using var surface = SKSurface.Create(new SKImageInfo((int)pixels.X, (int)pixels.Y, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var pen = new Pen(surface.Canvas);
        pen.Sprite(sprite, new(0, 0, pixels.X, pixels.Y));
        surface.Canvas.DrawColor(ToSkia(colour), SKBlendMode.SrcIn);
        return surface.Snapshot();
    }

    private void Draw(Sprite sprite, Rect place, SKColorFilter? filter)
    {
        if (sprite.Size.X <= 0 || sprite.Size.Y <= 0)
        {
            return;
        }

        using var paint = new SKPaint { ColorFilter = filter };
        _canvas.Save();
        _canvas.Translate(place.X, place.Y);
        _canvas.Scale(place.Width / sprite.Size.X, place.Height / sprite.Size.Y);
        if (sprite.Recording is { } recording)
        {
            _canvas.DrawPicture(recording, paint);
        }
        else if (sprite.Texture is { IsAlive: true } texture)
        {
            using var image = texture.ToShrink(SKRectI.Create(
                (int)sprite.Rect.X, (int)(texture.Height - sprite.Rect.Top), (int)sprite.Size.X, (int)sprite.Size.Y));
            var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
            _canvas.DrawImage(image, new SKRect(0, 0, sprite.Size.X, sprite.Size.Y), sampling, paint);
        }

        _canvas.Restore();
    }

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);

    private SKShader? Load(Ink ink)
    {
        _paint.Color = ToSkia(ink.Colour);
        if (ink.Stops.Count == 0)
        {
            return null;
        }

        var colours = ink.Stops.Select(static stop => ToSkia(stop.Colour)).ToArray();
        var shares = ink.Stops.Select(static stop => stop.At).ToArray();
        var from = new SKPoint(ink.From.X, ink.From.Y);
        _paint.Shader = ink.Radius > 0
            ? SKShader.CreateRadialGradient(from, ink.Radius, colours, shares, SKShaderTileMode.Clamp)
            : SKShader.CreateLinearGradient(from, new(ink.To.X, ink.To.Y), colours, shares, SKShaderTileMode.Clamp);
        return _paint.Shader;
    }

    private sealed class Back(SKCanvas canvas, int count) : IDisposable
    {
        public void Dispose() => canvas.RestoreToCount(count);
    }
}
