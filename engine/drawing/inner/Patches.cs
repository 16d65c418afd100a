using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>The parts of a surface that have to be drawn again: a few rectangles of whole pixels.</summary>
internal sealed class Patches
{
    private const int Most = 32;

    // To go through a picture once more costs as much as to draw so many pixels that haven't changed.
    private const long PixelsAPatch = 4000;

    private readonly List<SKRectI> _all = [];

    public int Count => _all.Count;

    public ReadOnlySpan<SKRectI> All => CollectionsMarshal.AsSpan(_all);

    public SKRectI this[int index] => _all[index];

    public void Clear() => _all.Clear();

    public void Add(SKRectI patch)
    {
        if (Size(patch) == 0)
        {
            return;
        }

        while (FindNeighbour(patch) is >= 0 and var neighbour)
        {
            patch = SKRectI.Union(patch, _all[neighbour]);
            _all.RemoveAt(neighbour);
        }

        _all.Add(patch);
    }

    /// <summary>What is never drawn in part, and is touched, is drawn whole.</summary>
    public void Grow(ReadOnlySpan<Mark> marks)
    {
        for (var hasGrown = true; hasGrown;)
        {
            hasGrown = false;
            foreach (ref readonly var mark in marks)
            {
                hasGrown |= mark.IsIndivisible && Grow(mark.Around);
            }
        }
    }

    private static long Size(SKRectI area) => (long)Math.Max(0, area.Width) * Math.Max(0, area.Height);

    private bool Grow(SKRectI whole)
    {
        for (var i = 0; i < _all.Count; i++)
        {
            if (_all[i].IntersectsWith(whole) && !_all[i].Contains(whole))
            {
                var grown = SKRectI.Union(_all[i], whole);
                _all.RemoveAt(i);
                Add(grown);
                return true;
            }
        }

        return false;
    }

    /// <summary>One that is better drawn together with it; -1 for none.</summary>
    private int FindNeighbour(SKRectI patch)
    {
        var (best, least) = (-1, _all.Count < Most ? PixelsAPatch : long.MaxValue);
        for (var i = 0; i < _all.Count; i++)
        {
            var more = Size(SKRectI.Union(patch, _all[i])) - Size(patch) - Size(_all[i]);
            if (more < least)
            {
                (best, least) = (i, more);
            }
        }

        return best;
    }
}
