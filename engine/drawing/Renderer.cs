namespace Zerin.Engine;

/// <summary>
/// Something that is seen: a sprite, a text, a skeleton, a shape. On a plain node it stands in the world, 100 pixels a
/// unit, and is sorted by layer, order, depth and age. Below a <see cref="Canvas"/> it fills the box of its
/// <see cref="UiNode"/> and is drawn in the order of the tree.
/// </summary>
public abstract class Renderer : Component
{
    private string _sortingLayer = SortingLayers.Default;
    private int _order;
    private Colour _colour = Colour.White;

    public string SortingLayer
    {
        get => _sortingLayer;
        set => Set(ref _sortingLayer, value);
    }

    public int Order
    {
        get => _order;
        set => Set(ref _order, value);
    }

    /// <summary>Multiplied with the picture's own colours.</summary>
    public Colour Colour
    {
        get => _colour;
        set => Set(ref _colour, value);
    }

    public float Alpha
    {
        get => _colour.A;
        set => Colour = _colour.WithAlpha(value);
    }

    /// <summary>Belongs to this object alone from its first change on.</summary>
    public Material Material { get; set; } = new();

    /// <summary>Only drawn inside the masks of its sorting group.</summary>
    public MaskMode Mask { get; set; }

    /// <summary>On a canvas: whether it catches the pointer, whatever its alpha.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Its extent in the world.</summary>
    public abstract Rect Bounds { get; }

    /// <summary>True while its bounds meet the view of a camera.</summary>
    public bool IsVisible => throw new NotImplementedException();

    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Picture.Changed();
        }
    }
}
