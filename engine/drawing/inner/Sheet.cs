using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A large picture in the memory of the surface that is drawn on, shared by many small ones.</summary>
internal abstract class Sheet(int width, int height) : IDisposable
{
    // What is turned mixes its outermost pixels with those beside it. These stay empty, whoever comes later.
    private const int Gap = 1;

    private readonly List<Shelf> _shelves = [];
    private int _filledHeight = Gap;

    public int Width { get; } = width;
    public int Height { get; } = height;
    public abstract SKImage Image { get; }

    /// <summary>What lies on it now.</summary>
    public List<Print> Prints { get; } = [];

    public int CountUsedSince(long picture)
    {
        var count = 0;
        foreach (var print in Prints)
        {
            count += print.LastUsed >= picture ? 1 : 0;
        }

        return count;
    }

    public abstract void Write(SKPixmap pixels, int x, int y);

    public abstract void Dispose();

    /// <summary>Finds room on the shelf that fits best in height, or on a new one below.</summary>
    public bool TryPlace(int width, int height, out int x, out int y)
    {
        (width, height) = (width + Gap, height + Gap);
        Shelf? best = null;
        foreach (var shelf in _shelves)
        {
            if (shelf.Height >= height && Width - shelf.FilledWidth >= width && (best is null || shelf.Height < best.Height))
            {
                best = shelf;
            }
        }

        // A much higher shelf is only used once there is no room for a new one.
        if ((best is null || best.Height > height * 1.3f) && Height - _filledHeight >= height && Width >= width)
        {
            best = new Shelf(_filledHeight, height);
            _filledHeight += height;
            _shelves.Add(best);
        }

        (x, y) = (best?.FilledWidth ?? 0, best?.Y ?? 0);
        if (best is not null)
        {
            best.FilledWidth += width;
        }

        return best is not null;
    }

    /// <summary>Makes it empty. What lay on it would shine through at the edges of what comes next.</summary>
    public void Clear()
    {
        Forget();
        Erase();
    }

    protected abstract void Erase();

    /// <summary>Forgets all prints, which are made anew elsewhere when they are needed.</summary>
    protected void Forget()
    {
        foreach (var print in Prints)
        {
            print.IsGone = true;
        }

        Prints.Clear();
        _shelves.Clear();
        _filledHeight = Gap;
    }

    private sealed class Shelf(int y, int height)
    {
        public int Y { get; } = y;
        public int Height { get; } = height;
        public int FilledWidth { get; set; } = Gap;
    }
}
