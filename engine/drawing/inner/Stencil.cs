using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// How much of each pixel lies within a shape. What is drawn goes onto the surface as if there were no shape; afterwards the
/// pixels at its edge and beyond get back what they were.
/// </summary>
internal sealed class Stencil
{
    private const byte All = 255;

    private readonly SKRectI _around;
    private readonly byte[] _shares;

    // Of each row the pixels that lie wholly within the shape, and never need to be given back.
    private readonly (int Left, int Right)[] _inside;

    /// <param name="around">The part of the surface that is of interest.</param>
    public Stencil(in ClipShape shape, SKRectI around)
    {
        _around = around;
        using var pixels = new SKBitmap(new SKImageInfo(around.Width, around.Height, SKColorType.Alpha8, SKAlphaType.Premul), SKBitmapAllocFlags.ZeroPixels);
        using var canvas = new SKCanvas(pixels);
        using var paint = new SKPaint { IsAntialias = true };
        using var outline = shape.Draw();
        canvas.Translate(-around.Left, -around.Top);
        canvas.DrawPath(outline, paint);
        (_shares, _inside) = (new byte[around.Width * around.Height], new (int, int)[around.Height]);
        for (var row = 0; row < around.Height; row++)
        {
            var shares = _shares.AsSpan(row * around.Width, around.Width);
            pixels.GetPixelSpan().Slice(row * pixels.RowBytes, around.Width).CopyTo(shares);
            var first = shares.IndexOf(All) is >= 0 and var found ? found : around.Width;
            var length = shares[first..].IndexOfAnyExcept(All) is >= 0 and var end ? end : around.Width - first;
            _inside[row] = (around.Left + first, around.Left + first + length);
        }
    }

    /// <summary>Number of the last picture in which it was used.</summary>
    public long LastUsed { get; set; }

    /// <summary>Remembers the pixels that will get something back.</summary>
    public void Save(MemoryPixels pixels, SKRectI area, List<uint> saved)
    {
        saved.Clear();
        for (var row = area.Top; row < area.Bottom; row++)
        {
            var (left, right) = _inside[row - _around.Top];
            saved.AddRange(pixels.Row(row, area.Left, Math.Clamp(left, area.Left, area.Right)));
            saved.AddRange(pixels.Row(row, Math.Clamp(right, area.Left, area.Right), area.Right));
        }
    }

    public void GiveBack(MemoryPixels pixels, SKRectI area, List<uint> saved)
    {
        var before = (ReadOnlySpan<uint>)CollectionsMarshal.AsSpan(saved);
        for (var row = area.Top; row < area.Bottom; row++)
        {
            var (left, right) = _inside[row - _around.Top];
            GiveBack(pixels, row, area.Left, Math.Clamp(left, area.Left, area.Right), ref before);
            GiveBack(pixels, row, Math.Clamp(right, area.Left, area.Right), area.Right, ref before);
        }
    }

    private void GiveBack(MemoryPixels pixels, int row, int left, int right, ref ReadOnlySpan<uint> before)
    {
        var now = pixels.Row(row, left, right);
        var shares = _shares.AsSpan(((row - _around.Top) * _around.Width) + left - _around.Left, right - left);
        for (var i = 0; i < now.Length; i++)
        {
            now[i] = Mix(before[i], now[i], shares[i]);
        }

        before = before[now.Length..];
    }

    /// <summary>Two colours at a time.</summary>
    private static uint Mix(uint before, uint now, uint share)
    {
        const uint EverySecond = 0x00FF00FF;
        const uint Half = 0x00800080;
        share += share >> 7; // From 0 to 256.
        var some = (((now & EverySecond) * share) + ((before & EverySecond) * (256 - share)) + Half) >> 8;
        var others = (((now >> 8) & EverySecond) * share) + (((before >> 8) & EverySecond) * (256 - share)) + Half;
        return (some & EverySecond) | (others & ~EverySecond);
    }
}
