using System.Numerics;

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
    private Material? _material;
    private bool _ownsMaterial;
    private Clip? _mask;
    private Rest _rest;

    public string SortingLayer
    {
        get => _sortingLayer;
        set
        {
            if (_sortingLayer != value)
            {
                _sortingLayer = value;
                Picture.Rearranged();
            }
        }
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

    /// <summary>One that was set is shared until it is asked for here; from then on this object has its own copy.</summary>
    public Material Material
    {
        get
        {
            if (!_ownsMaterial)
            {
                _material = _material?.Copy() ?? new();
                _ownsMaterial = true;
            }

            return _material!; // Made above at the latest.
        }
        set
        {
            _ownsMaterial = false;
            Set(ref _material, value);
        }
    }

    /// <summary>In the world: it is only seen inside this clip, wherever that hangs.</summary>
    public Clip? Mask
    {
        get => _mask;
        set => Set(ref _mask, value);
    }

    /// <summary>On a canvas: whether it catches the pointer, whatever its alpha.</summary>
    public bool TakesPointer { get; set => Picture.Set(ref field, value); } = true;

    /// <summary>Its extent in the world; on a canvas in pixels of the virtual screen.</summary>
    public Rect Bounds => Extent.Through(Matrix3x2.CreateScale(1 / PixelsPerUnit) * Node.ToWorld);

    /// <summary>True while its bounds meet the view of a camera.</summary>
    public bool IsVisible => IsActive && Game.Current.Pictures.IsInView(this);

    /// <summary>Its extent in pixels around the node's origin, y up.</summary>
    internal abstract Rect Extent { get; }

    /// <summary>Pixels that make one unit of its node: 1 below a canvas.</summary>
    internal float PixelsPerUnit => Node.GetAbove<Canvas>() is null ? Screen.PixelsPerUnit : 1;

    /// <summary>The box of its <see cref="UiNode"/> in pixels around the node's origin; empty on a plain node.</summary>
    internal Rect Box => Node is UiNode node ? node.Box * PixelsPerUnit : default;

    /// <summary>Null while it has no effects.</summary>
    internal Material? Effects => _material;

    /// <summary>Draws it once. Called for every picture in which it can be seen, so it allocates nothing.</summary>
    internal abstract void Paint(Painter painter);

    internal ref Rest Rest => ref _rest;

    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Picture.Changed();
        }
    }
}
