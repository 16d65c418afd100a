/*
 * Pairs a Skia surface in memory with a Batch as its press, so that drawing takes the device's
 * path and Read can still fetch the pixels.
 */
using SkiaSharp;

namespace Zerin.Engine.Tests;

/// <summary>Is drawn on by the calls that go to a graphics device, without one.</summary>
internal sealed class DeviceSurface : Surface
{
    private readonly SKSurface _surface;

    public DeviceSurface(int width, int height)
    {
        (Width, Height) = (width, height);
        _surface = SKSurface.Create(new SKImageInfo(width, height, MemorySurface.Colours, SKAlphaType.Premul));
        // Comes last, as the batch is handed this surface and may need its size and canvas.
        Press = new Batch(this);
    }

    public override SKCanvas Canvas => _surface.Canvas;
    public override int Width { get; }
    public override int Height { get; }
    public override IPress Press { get; }

    public override Sheet NewSheet(int width, int height) => new MemorySheet(width, height);

    public override void Read(SKPixmap target, int x = 0, int y = 0) => _surface.ReadPixels(target.Info, target.GetPixels(), target.RowBytes, x, y);

    public override void Dispose()
    {
        base.Dispose();
        Press.Dispose();
        _surface.Dispose();
    }
}
