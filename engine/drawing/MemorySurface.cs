using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A surface in plain memory. It gives the same bytes on every computer.</summary>
internal sealed class MemorySurface : Surface
{
    private readonly SKSurface _surface;

    public MemorySurface(int width, int height)
    {
        _surface = SKSurface.Create(new SKImageInfo(width, height, Colours, SKAlphaType.Premul));
        Pixels = _surface.PeekPixels();
        Press = new MemoryPress(_surface.Canvas, new MemoryPixels(Pixels));
    }

    /// <summary>The one order of colours in which Skia copies and smooths pictures by its fast ways.</summary>
    public static SKColorType Colours => SKImageInfo.PlatformColorType;

    public override SKCanvas Canvas => _surface.Canvas;
    public override int Width => Pixels.Width;
    public override int Height => Pixels.Height;

    // It gains little from pictures that lie together, and a half empty sheet is a waste.
    public override int SharedSheetSize => 1024;
    public override IPress Press { get; }

    /// <summary>The drawn pixels themselves.</summary>
    public SKPixmap Pixels { get; }

    public override SKColorType SheetColours => Colours;

    public override Sheet NewSheet(int width, int height) => new MemorySheet(width, height);

    // Landscapes are large, and copying them would take as long as drawing them.
    public override Sheet NewSheet(Proof proof) => new MemorySheet(proof.TakePixels());

    public override void Read(SKPixmap target, int x = 0, int y = 0) => _surface.ReadPixels(target.Info, target.GetPixels(), target.RowBytes, x, y);

    public override void Dispose()
    {
        base.Dispose();
        Press.Dispose();
        Pixels.Dispose();
        _surface.Dispose();
    }
}
