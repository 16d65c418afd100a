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

    public abstract Sheet NewSheet(int width, int height);

    /// <summary>Copies what was drawn, from a place counted from the upper left corner on.</summary>
    public abstract void Read(SKPixmap target, int x = 0, int y = 0);

    public virtual void Dispose()
    {
        IsAlive = false;
        Prints.Dispose();
    }
}
