using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A surface in plain memory. It gives the same bytes on every computer.</summary>
internal sealed class MemorySurface(int width, int height) : Surface
{
    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(width, height, Colours, SKAlphaType.Premul));

    /// <summary>The one order of colours in which Skia copies and smooths pictures by its fast ways.</summary>
    public static SKColorType Colours => SKImageInfo.PlatformColorType;

    public override SKCanvas Canvas => _surface.Canvas;
    public override int Width => width;
    public override int Height => height;

    // It gains little from pictures that lie together, and a half empty sheet is a waste.
    public override int SharedSheetSize => 1024;

    public override Sheet NewSheet(int width, int height) => new MemorySheet(width, height);

    public override void Read(SKPixmap target) => _surface.ReadPixels(target.Info, target.GetPixels(), target.RowBytes, 0, 0);

    /// <summary>The drawn pixels themselves.</summary>
    public SKPixmap Peek() => _surface.PeekPixels();

    public override void Dispose()
    {
        base.Dispose();
        _surface.Dispose();
    }
}
