using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A surface in plain memory. It gives the same bytes on every computer.</summary>
internal sealed class MemorySurface : Surface
{
    private readonly MemoryPress _press;

    public MemorySurface(int width, int height)
    {
        Page = new MemoryPage(width, height);
        _press = new MemoryPress(Page);
    }

    /// <summary>The one order of colours in which Skia copies and smooths pictures by its fast ways.</summary>
    public static SKColorType Colours => SKImageInfo.PlatformColorType;

    public override SKCanvas Canvas => Page.Canvas;
    public override int Width => Page.Picture.Width;
    public override int Height => Page.Picture.Height;

    // It gains little from pictures that lie together, and a half empty sheet is a waste.
    public override int SharedSheetSize => 1024;
    public override IPress Press => _press;

    /// <summary>The drawn pixels themselves.</summary>
    public MemoryPage Page { get; }

    /// <summary>Where they have changed since somebody last cleared this.</summary>
    public Patches Changed => _press.Changed;

    /// <summary>Raised when a picture has been drawn, while everything that it consists of is still there.</summary>
    public event Action? Finished
    {
        add => _press.Finished += value;
        remove => _press.Finished -= value;
    }

    public override SKColorType SheetColours => Colours;

    public override Sheet NewSheet(int width, int height) => new MemorySheet(width, height);

    // Landscapes are large, and copying them would take as long as drawing them.
    public override Sheet NewSheet(Proof proof) => new MemorySheet(proof.TakePixels());

    /// <summary>Draws all of the picture that was just finished once more, somewhere else.</summary>
    public void DrawWhole(MemoryPage other) => _press.DrawWhole(other);

    public override void Read(SKPixmap target, int x = 0, int y = 0) =>
        Page.Picture.ReadPixels(target.Info, target.GetPixels(), target.RowBytes, x, y);

    public override void TidyUp()
    {
        base.TidyUp();
        _press.TidyUp();
    }

    public override void Dispose()
    {
        base.Dispose();
        _press.Dispose();
        Page.Dispose();
    }
}
