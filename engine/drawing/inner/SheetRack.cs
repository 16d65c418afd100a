namespace Zerin.Engine;

/// <summary>All sheets of a surface: some full of small prints, and one for each large print.</summary>
internal sealed class SheetRack(Surface surface) : IDisposable
{
    private const int LargestShared = 640;
    private const int MostShared = 4;

    private readonly List<Sheet> _shared = [];
    private readonly List<Sheet> _own = [];

    /// <summary>Puts it where there is room, or on a sheet of its own when it is large or is one already.</summary>
    public Sheet Put(Proof proof, long picturesKeptFrom, long picture, out int x, out int y)
    {
        var (width, height) = (proof.Pixels.Width, proof.Pixels.Height);
        if (proof.IsShared || IsLarge(width, height))
        {
            var own = surface.NewSheet(proof);
            _own.Add(own);
            (x, y) = (0, 0);
            return own;
        }

        var sheet = FindRoom(width, height, picturesKeptFrom, picture, out x, out y);
        using var pixels = proof.Pixels.PeekPixels();
        sheet.Write(pixels, x, y);
        return sheet;
    }

    public static bool IsLarge(int width, int height) => width > LargestShared || height > LargestShared;

    /// <summary>Gives back the sheets of which hardly anything has been shown for a while. The little that has is made anew.</summary>
    /// <param name="picturesKeptFrom">What was shown since then stays.</param>
    /// <param name="mostWaste">For each print that stays, so many that don't may lie beside it.</param>
    public void Sweep(long picturesKeptFrom, int mostWaste)
    {
        Sweep(_own, picturesKeptFrom, mostWaste);
        Sweep(_shared, picturesKeptFrom, mostWaste);
    }

    public void Dispose()
    {
        foreach (var sheet in _shared.Concat(_own))
        {
            sheet.Dispose();
        }

        _shared.Clear();
        _own.Clear();
    }

    private Sheet FindRoom(int width, int height, long picturesKeptFrom, long picture, out int x, out int y)
    {
        foreach (var sheet in _shared)
        {
            if (sheet.TryPlace(width, height, out x, out y))
            {
                return sheet;
            }
        }

        var free = _shared.Count < MostShared ? null : FindStale(picturesKeptFrom, picture);
        if (free is null)
        {
            free = surface.NewSheet(surface.SharedSheetSize, surface.SharedSheetSize);
            _shared.Add(free);
        }

        free.TryPlace(width, height, out x, out y);
        return free;
    }

    private static void Sweep(List<Sheet> sheets, long picturesKeptFrom, int mostWaste)
    {
        for (var i = sheets.Count - 1; i >= 0; i--)
        {
            if (sheets[i].CountUsedSince(picturesKeptFrom) <= sheets[i].Prints.Count / mostWaste)
            {
                sheets[i].Dispose();
                sheets.RemoveAt(i);
            }
        }
    }

    /// <summary>A full sheet that this picture doesn't need, and of which less than half is still in use at all.</summary>
    private Sheet? FindStale(long picturesKeptFrom, long picture)
    {
        foreach (var sheet in _shared)
        {
            if (sheet.CountUsedSince(picture) == 0 && sheet.CountUsedSince(picturesKeptFrom) < sheet.Prints.Count / 2)
            {
                sheet.Clear();
                return sheet;
            }
        }

        return null;
    }
}
