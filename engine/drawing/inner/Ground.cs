using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// What rests below everything that moves, kept as it looks: while a tree sways, its landscape needn't be drawn again each time. It is
/// kept in squares, each with as much as rests there.
/// </summary>
internal sealed class Ground(SKRectI area) : IDisposable
{
    private const int Side = 64;

    // What has just stopped may soon go on.
    private const int PicturesUntilRest = 20;

    // A single mark is drawn as quickly as it is copied.
    private const int LeastMarks = 2;

    private readonly int _squaresInRow = (area.Width / Side) + 1;

    // Of each square the numbers of the marks that are kept.
    private readonly List<long>?[] _kept = new List<long>?[((area.Width / Side) + 1) * ((area.Height / Side) + 1)];
    private readonly List<long> _resting = [];

    /// <summary>Only takes memory where something is kept.</summary>
    public MemoryPage Page { get; } = new(area.Width, area.Height);

    /// <summary>The square in which a pixel lies.</summary>
    public SKRectI SquareAt(int x, int y) => SKRectI.Intersect(SKRectI.Create(x / Side * Side, y / Side * Side, Side, Side), area);

    /// <summary>Finds the first mark that has to be drawn over what is kept of a square.</summary>
    /// <param name="first">The one from which on everything there can be seen. When this is found, nothing is worth keeping.</param>
    /// <param name="isKept">False where everything below has yet to be drawn on the page.</param>
    public int FindTop(SKRectI square, MarkList marks, int first, out bool isKept)
    {
        var (top, count, depth) = (first, 0, 0);
        _resting.Clear();
        for (var i = first; i < marks.Count; i++)
        {
            ref readonly var mark = ref marks.All[i];
            if (!mark.Around.IntersectsWith(square))
            {
                continue;
            }

            if (mark.IsIndivisible || marks.AgeOf(i) < PicturesUntilRest)
            {
                break;
            }

            _resting.Add(marks.NumberOf(i));
            depth += mark.Is == MarkKind.Shape ? 1 : mark.Is == MarkKind.End ? -1 : 0;
            if (depth == 0)
            {
                (top, count) = (i + 1, _resting.Count);
            }
        }

        isKept = true;
        if (count < LeastMarks)
        {
            return first;
        }

        var resting = CollectionsMarshal.AsSpan(_resting)[..count];
        var kept = _kept[(square.Top / Side * _squaresInRow) + (square.Left / Side)] ??= [];
        if (!resting.SequenceEqual(CollectionsMarshal.AsSpan(kept)))
        {
            isKept = false;
            kept.Clear();
            kept.AddRange(resting);
        }

        return top;
    }

    public void Dispose() => Page.Dispose();
}
