using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>Pictures that are sorted against each other: all of a scene, or those of one sorting group.</summary>
internal sealed class PictureList
{
    private readonly List<Entry> _entries = [];

    public int Count => _entries.Count;
    public Component this[int index] => _entries[index].What;

    public void Clear() => _entries.Clear();

    public void Add(Component what) => _entries.Add(new(OrderOf(what, default), _entries.Count, what));

    /// <summary>Looks up all orders and depths, and sorts only when something has passed something else.</summary>
    public void Sort()
    {
        var entries = CollectionsMarshal.AsSpan(_entries);
        var isSorted = true;
        for (var i = 0; i < entries.Length; i++)
        {
            entries[i] = entries[i] with { Order = OrderOf(entries[i].What, entries[i].Order) };
            isSorted &= i == 0 || Compare(entries[i - 1], entries[i]) <= 0;
        }

        if (!isSorted)
        {
            _entries.Sort(Compare);
        }
    }

    private static DrawingOrder OrderOf(Component what, DrawingOrder last) => what switch
    {
        // Finding a layer by its name is too slow for a thousand sprites a frame.
        Renderer renderer when last != default => last with { Order = renderer.Order, Depth = renderer.Node.Depth },
        Renderer renderer => new(
            SortingLayers.IndexOf(renderer.SortingLayer), renderer.Order, renderer.Node.Depth, renderer.Node.Id),
        Canvas canvas => DrawingOrder.Of(canvas),
        _ => DrawingOrder.Of(what.Node),
    };

    private static int Compare(Entry a, Entry b)
    {
        var byOrder = a.Order.CompareTo(b.Order);
        return byOrder != 0 ? byOrder : a.Index.CompareTo(b.Index);
    }

    private readonly record struct Entry(DrawingOrder Order, int Index, Component What);
}
