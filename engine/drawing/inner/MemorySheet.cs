using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A sheet in plain memory, for pictures made without a graphics device.</summary>
internal sealed class MemorySheet : Sheet
{
    private readonly SKBitmap _pixels;

    public MemorySheet(int width, int height)
        : this(new SKBitmap(new SKImageInfo(width, height, MemorySurface.Colours, SKAlphaType.Premul), SKBitmapAllocFlags.ZeroPixels))
    {
    }

    /// <summary>The pixels belong to it from now on.</summary>
    public MemorySheet(SKBitmap pixels) : base(pixels.Width, pixels.Height)
    {
        _pixels = pixels;
        using var pixmap = _pixels.PeekPixels();
        Image = SKImage.FromPixels(pixmap);
        Pixels = new MemoryPixels(pixmap);
    }

    public override SKImage Image { get; }
    public MemoryPixels Pixels { get; }

    public override void Write(SKPixmap pixels, int x, int y)
    {
        using var all = _pixels.PeekPixels();
        using var part = all.ExtractSubset(SKRectI.Create(x, y, pixels.Width, pixels.Height));
        pixels.ReadPixels(part!); // The shelves never place a print beyond the border.
    }

    public override void Dispose()
    {
        Forget();
        Image.Dispose();
        _pixels.Dispose();
    }

    protected override void Erase() => _pixels.Erase(SKColors.Transparent);
}
