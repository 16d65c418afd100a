using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A sprite in pixels, made for one scale, on its way to a sheet. Can be made on any thread.</summary>
internal sealed class Proof : IDisposable
{
    public const int MostEdge = 8;

    private const int TextureEdge = FramedPixels.Edge;
    private const int DrawingEdge = 1;

    private bool _isTaken;

    private Proof(SKBitmap pixels) => Pixels = pixels;

    public SKBitmap Pixels { get; }

    /// <summary>The point of the sprite, from its upper left corner, that lies in the upper left corner of the pixels.</summary>
    public Vector2 Corner { get; private init; }

    /// <summary>Width of the border that is left out where the sprite lies straight.</summary>
    public int Edge { get; private set; }
    public bool IsOpaque { get; private set; }

    /// <summary>Its pixels are those of the texture itself, so that a sheet of its own costs nothing.</summary>
    public bool IsShared { get; private init; }

    /// <param name="colours">Their order on the surface that it is for.</param>
    public static Proof Of(Sprite sprite, Vector2 scale, SKColorType colours) =>
        sprite.Texture is { } texture ? OfTexture(texture, sprite.Rect, scale, colours) : OfDrawing(sprite, scale, colours);

    /// <summary>
    /// Only what has changed of a texture that is kept in its own size, and where it belongs in the whole proof. Null when it
    /// has changed elsewhere.
    /// </summary>
    public static Proof? OfChange(Texture texture, Rect part, SKRectI changed, SKColorType colours, out SKPointI at)
    {
        // With the row beside it that repeats the border.
        changed.Offset(TextureEdge - (int)part.X, TextureEdge - (int)(texture.Height - part.Top));
        changed.Inflate(1, 1);
        changed.Intersect(SKRectI.Create((int)part.Width + (2 * TextureEdge), (int)part.Height + (2 * TextureEdge)));
        at = changed.Location;
        return changed.IsEmpty ? null : OfTexture(texture, part, Vector2.One, colours, changed);
    }

    /// <summary>The pixels belong to the caller from now on, who must keep them as long as this lasts.</summary>
    public SKBitmap TakePixels()
    {
        _isTaken = true;
        return Pixels;
    }

    public void Dispose()
    {
        if (!_isTaken)
        {
            Pixels.Dispose();
        }
    }

    /// <summary>Memory that comes empty takes no room where nothing is written.</summary>
    private static SKBitmap Blank(int width, int height, SKColorType colours) =>
        new(new SKImageInfo(width, height, colours, SKAlphaType.Premul), SKBitmapAllocFlags.ZeroPixels);

    private static Proof OfDrawing(Sprite sprite, Vector2 scale, SKColorType colours)
    {
        var area = sprite.DrawnArea;
        var left = (int)MathF.Floor(area.Left * scale.X) - 1;
        var top = (int)MathF.Floor(area.Top * scale.Y) - 1;
        var right = (int)MathF.Ceiling(area.Right * scale.X) + 1;
        var bottom = (int)MathF.Ceiling(area.Bottom * scale.Y) + 1;
        var proof = new Proof(Blank(right - left, bottom - top, colours)) { Corner = new(left / scale.X, top / scale.Y) };
        using var canvas = new SKCanvas(proof.Pixels);
        canvas.Translate(-left, -top);
        canvas.Scale(scale.X, scale.Y);
        canvas.DrawPicture(sprite.Recording);
        if (SheetRack.IsLarge(right - left, bottom - top) && SolidArea.IsAllSolid(proof.Pixels, DrawingEdge))
        {
            (proof.Edge, proof.IsOpaque) = (DrawingEdge, true);
        }

        return proof;
    }

    private static Proof OfTexture(Texture texture, Rect part, Vector2 scale, SKColorType colours, SKRectI? only = null)
    {
        var place = SKRectI.Create(
            (int)part.X, (int)(texture.Height - part.Top), Math.Max(1, (int)part.Width), Math.Max(1, (int)part.Height));
        var width = Math.Max(1, (int)MathF.Ceiling(place.Width * scale.X));
        var height = Math.Max(1, (int)MathF.Ceiling(place.Height * scale.Y));
        var shown = only ?? SKRectI.Create(width + (2 * TextureEdge), height + (2 * TextureEdge));
        var isWhole = scale == Vector2.One && only is null;
        var shared = isWhole && place.Size == new SKSizeI(texture.Width, texture.Height) ? texture.ShareFrame(colours) : null;
        var proof = new Proof(shared ?? Blank(shown.Width, shown.Height, colours))
        {
            Corner = new(-TextureEdge / scale.X, -TextureEdge / scale.Y),
            Edge = TextureEdge,
            IsOpaque = texture.IsOpaque,
            IsShared = shared is not null,
        };
        if (shared is not null)
        {
            return proof;
        }

        using var all = texture.Peek();
        using var pixels = all.ExtractSubset(place);
        if (isWhole)
        {
            proof.Copy(pixels!); // Sprites never reach over their texture.
            return proof;
        }

        using var image = scale.X < 1 ? texture.ToShrink(place) : SKImage.FromPixels(pixels);
        var sampling = scale.X < 1 ? new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear) : SKSamplingOptions.Default;
        using var shader = image.ToShader(
            SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling,
            SKMatrix.CreateScaleTranslation((float)width / place.Width, (float)height / place.Height, TextureEdge, TextureEdge));
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Src };
        using var canvas = new SKCanvas(proof.Pixels);
        canvas.Translate(-shown.Left, -shown.Top);
        canvas.DrawRect(TextureEdge - 1, TextureEdge - 1, width + 2, height + 2, paint);
        return proof;
    }

    /// <summary>Pixel by pixel, with a border that repeats the outermost ones.</summary>
    private void Copy(SKPixmap from)
    {
        using var all = Pixels.PeekPixels();
        using var middle = all.ExtractSubset(SKRectI.Create(TextureEdge, TextureEdge, from.Width, from.Height));
        from.ReadPixels(middle!); // It was made for this size.
        FramedPixels.RepeatBorder(Pixels);
    }
}
