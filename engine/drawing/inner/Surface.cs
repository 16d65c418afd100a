using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Something to draw on, with the sheets that its device can draw from.</summary>
internal abstract class Surface : IDisposable
{
    protected Surface() => Prints = new Prints(this);

    public bool IsAlive { get; private set; } = true;
    public abstract SKCanvas Canvas { get; }
    public abstract int Width { get; }
    public abstract int Height { get; }

    /// <summary>Longest side that a sheet may have.</summary>
    public virtual int MaxSheetSize => 8192;

    /// <summary>Side of a sheet that many prints share.</summary>
    public virtual int SharedSheetSize => 2048;

    public Prints Prints { get; }

    /// <summary>Lays prints onto it.</summary>
    public abstract IPress Press { get; }

    /// <summary>The order of colours in which prints are taken as they are.</summary>
    public virtual SKColorType SheetColours => SKColorType.Rgba8888;

    public abstract Sheet NewSheet(int width, int height);

    /// <summary>A sheet for nothing but that one.</summary>
    public virtual Sheet NewSheet(Proof proof)
    {
        var sheet = NewSheet(proof.Pixels.Width, proof.Pixels.Height);
        using var pixels = proof.Pixels.PeekPixels();
        sheet.Write(pixels, 0, 0);
        return sheet;
    }

    /// <summary>Copies what was drawn, from a place counted from the upper left corner on.</summary>
    public abstract void Read(SKPixmap target, int x = 0, int y = 0);

    /// <summary>Gives back what the last picture didn't need.</summary>
    public virtual void TidyUp() => Prints.TidyUp();

    public virtual void Dispose()
    {
        IsAlive = false;
        Prints.Dispose();
    }
}
