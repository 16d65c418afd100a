using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Plain memory, empty at first, onto which Skia draws as well as our own ways.</summary>
internal sealed class MemoryPage : IDisposable
{
    private readonly SKSurface _surface;

    public MemoryPage(int width, int height)
    {
        _surface = SKSurface.Create(new SKImageInfo(width, height, MemorySurface.Colours, SKAlphaType.Premul));
        Picture = _surface.PeekPixels();
        Pixels = new MemoryPixels(Picture);
    }

    public SKCanvas Canvas => _surface.Canvas;
    public SKPixmap Picture { get; }
    public MemoryPixels Pixels { get; }
    public SKRectI Area => SKRectI.Create(Picture.Width, Picture.Height);

    public void Dispose()
    {
        Picture.Dispose();
        _surface.Dispose();
    }
}
