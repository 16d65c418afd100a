using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Everything that a picture consists of, from back to front.</summary>
internal sealed class MarkList
{
    // Whoever came or went brought no more than that.
    private const int MostBetween = 40;

    private const int MostMarks = 1 << 20;

    private readonly List<Mark> _marks = [];
    private readonly List<long> _numbers = [];
    private long _picture;

    public int Count => _marks.Count;

    public Span<Mark> All => CollectionsMarshal.AsSpan(_marks);

    public void Clear() => _marks.Clear();

    public void Add(in Mark mark) => _marks.Add(mark);

    /// <summary>
    /// Finds where a picture looks different from the one before. A pixel that lies in no patch is covered by equal marks in the
    /// same order in both.
    /// </summary>
    /// <param name="picture">Its number.</param>
    public void Compare(MarkList before, Patches patches, long picture)
    {
        _picture = picture;
        _numbers.Clear();
        for (var k = 0; k < _marks.Count; k++)
        {
            _numbers.Add((picture * MostMarks) + k);
        }

        var old = before.All;
        var now = All;
        var (i, j) = (0, 0);
        while (i < old.Length && j < now.Length)
        {
            if (old[i].IsHardlyMovedTo(now[j]))
            {
                now[j] = old[i];
            }

            if (old[i] == now[j])
            {
                _numbers[j] = before._numbers[i];
                (i, j) = (i + 1, j + 1);
                continue;
            }

            var (gone, come) = FindNext(old[i..], now[j..]);
            Add(old.Slice(i, gone), patches);
            Add(now.Slice(j, come), patches);
            (i, j) = (i + gone, j + come);
        }

        Add(old[i..], patches);
        Add(now[j..], patches);
    }

    /// <summary>Belongs to that mark alone, as long as it stays the same. Known after the comparison.</summary>
    public long NumberOf(int index) => _numbers[index];

    /// <summary>For how many pictures it has been the same.</summary>
    public long AgeOf(int index) => _picture - (_numbers[index] / MostMarks);

    /// <summary>What lies below the last picture that hides everything needn't be drawn.</summary>
    public int FindFirstSeen(SKRectI patch)
    {
        var marks = All;
        var depth = 0;
        for (var i = marks.Length - 1; i > 0; i--)
        {
            ref readonly var mark = ref marks[i];
            depth += mark.Is == MarkKind.End ? 1 : mark.Is == MarkKind.Shape ? -1 : 0;
            if (depth == 0 && mark.IsSolid && mark.Around.Contains(patch))
            {
                return i;
            }
        }

        return 0;
    }

    public bool HasIndivisible(SKRectI patch)
    {
        foreach (ref readonly var mark in All)
        {
            if (mark.IsIndivisible && mark.Around.IntersectsWith(patch))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>How many have gone and how many have come before both go on with the same.</summary>
    private static (int Gone, int Come) FindNext(ReadOnlySpan<Mark> old, ReadOnlySpan<Mark> now)
    {
        // What has only moved or changed stands at the same place; but several may show the same print.
        var isSame = old[0].IsSameAs(now[0]);
        for (var i = 1; i < (isSame ? 2 : MostBetween); i++)
        {
            if (i < old.Length && (isSame ? old[i] == now[0] : old[i].IsSameAs(now[0])))
            {
                return (i, 0);
            }

            if (i < now.Length && (isSame ? now[i] == old[0] : now[i].IsSameAs(old[0])))
            {
                return (0, i);
            }
        }

        return (1, 1);
    }

    private static void Add(ReadOnlySpan<Mark> marks, Patches patches)
    {
        foreach (ref readonly var mark in marks)
        {
            patches.Add(mark.Around);
        }
    }
}
