using System.Numerics;
using Zerin.Engine;
using Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

namespace Zerin.UIComponents.PooledScrollRect.V1.Core;

/// <summary>
/// Shows a list of any length with only as many items as are in view, and one more. Items that leave the view come in again
/// at the other end, with other content. Stands on the node of its scroll view, whose content it fills.
/// </summary>
public sealed class PooledScrollRect : Component
{
    // In the order of what they show.
    private readonly List<(int Index, UiNode Node)> _items = [];

    private float _viewLength;

    /// <summary>A new item was made.</summary>
    public event Action<Node>? ItemInstantiated;

    /// <summary>An item is not needed any more.</summary>
    public event Action<Node>? ItemDestroyed;

    public required ScrollView ScrollRect { get; init; }

    public required NodeTemplate ItemBlueprint { get; init; }

    /// <summary>Of an item along the list.</summary>
    public required float ItemSize { get; init; }

    /// <summary>To be set before the list is.</summary>
    public IPooledScrollRectItemMutator? ItemMutator { get; set; }

    public float ItemSpacing { get; init; }

    public Margins Padding { get; init; }

    public IPooledScrollRectDataModelProvider? ModelProvider { get; private set; }

    public int NumItems => ModelProvider?.NumItems ?? 0;

    private bool IsHorizontal => ScrollRect.Horizontal;

    private float Pitch => ItemSize + ItemSpacing;

    private float PaddingBefore => IsHorizontal ? Padding.Left : Padding.Top;

    private UiNode Content => ScrollRect.Content;

    private float ViewLength => Along(((UiNode)Content.Parent!).BoxSize); // Every scroll view has a node around its content.

    /// <summary>How far the list is scrolled.</summary>
    private float Offset => IsHorizontal ? -Content.At.X : Content.At.Y;

    /// <summary>Shows another list, as near to the old place as it is long.</summary>
    public void UpdateModelProvider(IPooledScrollRectDataModelProvider modelProvider)
    {
        ModelProvider = modelProvider;
        var length = (Pitch * NumItems) + PaddingBefore + (IsHorizontal ? Padding.Right : Padding.Bottom);
        Content.Size = IsHorizontal ? new(length, 0) : new(0, length);
        var most = MathF.Max(0, length - ViewLength);
        Content.At = IsHorizontal ? new(-MathF.Min(Offset, most), 0) : new(0, MathF.Min(Offset, most));
        Refresh();
    }

    /// <summary>Fills all items anew.</summary>
    public void Refresh()
    {
        for (var i = 0; i < _items.Count; i++)
        {
            _items[i] = _items[i] with { Index = -1 };
        }

        Arrange();
    }

    protected override void OnCreate()
    {
        if (ScrollRect.Horizontal == ScrollRect.Vertical)
        {
            throw new InvalidOperationException($"The list '{Node}' scrolls either across or up and down.");
        }

        (Content.Anchors, Content.Pivot) = IsHorizontal ? (Anchors.LeftEdge, new Vector2(0, 0.5f)) : (Anchors.TopEdge, new Vector2(0.5f, 1));
    }

    protected override void OnEnable() => ScrollRect.Changed += Arrange;

    protected override void OnDisable() => ScrollRect.Changed -= Arrange;

    protected override void OnUpdate()
    {
        if (ViewLength != _viewLength)
        {
            Arrange();
        }
    }

    private void Arrange(Vector2 position) => Arrange();

    private void Arrange()
    {
        _viewLength = ViewLength;
        var count = Math.Min(NumItems, (int)MathF.Ceiling(_viewLength / Pitch) + 1);
        FitPool(count);
        var first = Math.Clamp((int)((Offset - PaddingBefore) / Pitch), 0, NumItems - count);
        var missing = new Queue<int>(Enumerable.Range(first, count).Except(_items.Select(static item => item.Index)));
        for (var i = 0; i < count; i++)
        {
            var (index, node) = _items[i];
            if (index < first || index >= first + count)
            {
                Put(node, missing.Peek());
                _items[i] = (missing.Dequeue(), node);
            }
        }

        _items.Sort(static (one, other) => one.Index.CompareTo(other.Index));
    }

    private void FitPool(int count)
    {
        while (_items.Count < count)
        {
            var node = (UiNode)ItemBlueprint.Instantiate(Content);
            _items.Add((-1, node));
            ItemInstantiated?.Invoke(node);
        }

        foreach (var (_, node) in _items.Skip(count))
        {
            ItemDestroyed?.Invoke(node);
            node.Destroy();
        }

        _items.RemoveRange(count, _items.Count - count);
    }

    private void Put(UiNode node, int index)
    {
        var start = (Pitch * index) + PaddingBefore;
        (node.Anchors, node.Pivot) = (Content.Anchors, Content.Pivot);
        (node.Size, node.At) = IsHorizontal ? (new Vector2(ItemSize, 0), new Vector2(start, 0)) : (new Vector2(0, ItemSize), new Vector2(0, -start));
        node.Active = ItemMutator?.MutateItem(node, index) ?? throw new InvalidOperationException($"The list '{Node}' has nobody who fills its items.");
    }

    private float Along(Vector2 size) => IsHorizontal ? size.X : size.Y;
}
