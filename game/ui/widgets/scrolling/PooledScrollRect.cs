using System.Numerics;
using Zerin.Engine;
using Zerin.UIComponents.PooledScrollRect.V1.Events;
using Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

namespace Zerin.UIComponents.PooledScrollRect.V1.Core;

/// <summary>
/// Items that leave the view come in again at the other end, with other content. Stands on the node of its scroll view, whose
/// content it fills.
/// </summary>
public sealed class PooledScrollRect : Component, IPooledScrollRect
{
    // In the order of what they show.
    private readonly List<(int Index, UiNode Node)> _items = [];

    private IPooledScrollRectDataModelProvider? _modelProvider;
    private UIBehaviourEventAdapter? _view;
    private bool _hasStarted;

    public event EventHandler<SceneNodeInstantiatedEventArgs>? ItemInstantiated;

    public event EventHandler<SceneNodeDestroyedEventArgs>? ItemDestroyed;

    public enum ScrollMode
    {
        Horizontal = 0,
        Vertical = 1,
    }

    public ScrollView ScrollRect => field ??= Node.Need<ScrollView>();

    public required NodeTemplate ItemBlueprint { get; set; }

    /// <summary>Of an item along the list; without one, that of the template.</summary>
    public float ItemSize
    {
        // Made outside the scene, where nothing of it comes to life.
        get => field > 0 ? field : field = Along(((UiNode)ItemBlueprint.Instantiate(new UiNode())).Size);
        init;
    }

    public IPooledScrollRectItemMutator? ItemMutator { get; set; }

    public float ItemSpacing { get; set; }

    public Margins Padding { get; set; }

    public IPooledScrollRectDataModelProvider? ModelProvider
    {
        get => _modelProvider;
        set
        {
            _modelProvider = value;
            if (_hasStarted)
            {
                FitContent(0);
                FillAnew();
            }
        }
    }

    public int NumItems => ModelProvider?.NumItems ?? 0;

    public ScrollMode Mode => ScrollRect.Horizontal ? ScrollMode.Horizontal : ScrollMode.Vertical;

    private bool IsHorizontal => Mode == ScrollMode.Horizontal;

    private float Pitch => ItemSize + ItemSpacing;

    private float PaddingBefore => IsHorizontal ? Padding.Left : Padding.Top;

    private UiNode Content => ScrollRect.Content;

    private UiNode View => (UiNode)Content.Parent!; // Every scroll view has a node around its content.

    private float ViewLength => Along(View.BoxSize);

    /// <summary>How far the list is scrolled.</summary>
    private float Offset => IsHorizontal ? -Content.At.X : Content.At.Y;

    public void RecreateItems()
    {
        FitContent(0);
        Arrange();
    }

    public void Clear() => FitPool(0);

    public void Refresh()
    {
        if (_items.Count > 0)
        {
            FillAnew();
        }
    }

    public void UpdateModelProvider(IPooledScrollRectDataModelProvider modelProvider)
    {
        _modelProvider = modelProvider;
        FitContent(Offset);
        FillAnew();
    }

    protected override void OnCreate()
    {
        if (ScrollRect.Horizontal == ScrollRect.Vertical)
        {
            throw new InvalidOperationException($"The list '{Node}' scrolls either across or up and down.");
        }

        (Content.Anchors, Content.Pivot) = IsHorizontal ? (Anchors.LeftEdge, new Vector2(0, 0.5f)) : (Anchors.TopEdge, new Vector2(0.5f, 1));
        _view = View.Get<UIBehaviourEventAdapter>() ?? View.Add<UIBehaviourEventAdapter>();
    }

    protected override void OnEnable()
    {
        ScrollRect.Changed += Scroll;
        _view?.RectTransformDimensionsChange += Resize;
    }

    protected override void OnDisable()
    {
        ScrollRect.Changed -= Scroll;
        _view?.RectTransformDimensionsChange -= Resize;
    }

    protected override void OnStart()
    {
        _hasStarted = true;
        if (ItemMutator is null || ModelProvider is null)
        {
            Log.Warning($"PooledScrollRect: {(ItemMutator is null ? "Item mutator" : "Model")} is not set; the list '{Node}' stays empty until it is.");
            return;
        }

        RecreateItems();
    }

    private void Resize(object? sender, EventArgs e)
    {
        // A host may still be looking for its items.
        if (NumItems > 0)
        {
            Arrange();
        }
    }

    private void Scroll(Vector2 position)
    {
        // What was cleared stays away.
        if (_items.Count > 0)
        {
            Arrange();
        }
    }

    private void FitContent(float offset)
    {
        var length = (Pitch * NumItems) + PaddingBefore + (IsHorizontal ? Padding.Right : Padding.Bottom);
        Content.Size = IsHorizontal ? new(length, 0) : new(0, length);
        offset = MathF.Min(offset, MathF.Max(0, length - ViewLength));
        Content.At = IsHorizontal ? new(-offset, 0) : new(0, offset);
    }

    private void FillAnew()
    {
        for (var i = 0; i < _items.Count; i++)
        {
            _items[i] = _items[i] with { Index = -1 };
        }

        Arrange();
    }

    private void Arrange()
    {
        var count = Math.Min(NumItems, (int)MathF.Ceiling(ViewLength / Pitch) + 1);
        FitPool(count);
        var first = Math.Clamp((int)((Offset - PaddingBefore) / Pitch), 0, NumItems - count);
        var missing = new Queue<int>(Enumerable.Range(first, count).Except(_items.Select(static item => item.Index)));
        if (missing.Count == 0)
        {
            return;
        }

        for (var i = 0; i < _items.Count; i++)
        {
            var (index, node) = _items[i];
            if (index < first || index >= first + count)
            {
                Put(node, missing.Peek());
                _items[i] = (missing.Dequeue(), node);
            }
        }

        _items.Sort(static (one, other) => one.Index.CompareTo(other.Index));
        for (var i = 0; i < _items.Count; i++)
        {
            _items[i].Node.SiblingIndex = i;
        }
    }

    private void FitPool(int count)
    {
        while (_items.Count < count)
        {
            var node = (UiNode)ItemBlueprint.Instantiate(Content);
            _items.Add((-1, node));
            ItemInstantiated?.Invoke(this, new(node));
        }

        // A listener may clear the list itself.
        while (_items.Count > count)
        {
            var node = _items[^1].Node;
            _items.RemoveAt(_items.Count - 1);
            ItemDestroyed?.Invoke(this, new(node));
            node.Destroy();
        }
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
