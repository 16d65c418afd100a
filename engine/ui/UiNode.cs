using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A node with a box, for canvases. Its box hangs on <see cref="Anchors"/> of the parent's box; its own origin is its
/// pivot. Sizes are pixels of the virtual screen, y goes up.
/// </summary>
public class UiNode : Node
{
    private Anchors _anchors = Anchors.Centre;
    private Vector2 _pivot;
    private bool _hasOwnPivot;
    private Vector2 _at;
    private Vector2? _size;
    private bool _ignoresLayout;
    private Vector2? _givenSize;
    private Matrix3x2? _givenPlace;

    public UiNode(string name = "UiNode", params ReadOnlySpan<Component> components) : base(name, components) { }

    public Anchors Anchors
    {
        get => _anchors;
        set => Change(ref _anchors, value);
    }

    /// <summary>The point of the box that is placed, turned and scaled around. Follows the anchors until it is set.</summary>
    public Vector2 Pivot
    {
        get => _hasOwnPivot ? _pivot : (_anchors.Min + _anchors.Max) / 2;
        set
        {
            _hasOwnPivot = true;
            Change(ref _pivot, value);
        }
    }

    /// <summary>Distance of the pivot from the anchors: x to the right, y upwards.</summary>
    public Vector2 At
    {
        get => _at;
        set => Change(ref _at, value);
    }

    /// <summary>
    /// Size of the box; along an axis on which the anchors stretch, how much larger than their distance. Until it is
    /// set the box has 100 pixels or is just as large as the anchors make it.
    /// </summary>
    public Vector2 Size
    {
        get => _size ?? new(_anchors.Min.X == _anchors.Max.X ? 100 : 0, _anchors.Min.Y == _anchors.Max.Y ? 100 : 0);
        set => Change(ref _size, value);
    }

    /// <summary>What hangs on it is drawn on whole pixels while it moves: for lists, whose pictures stay sharp and cost a fraction.</summary>
    internal bool MovesByPixels { get; set; }

    /// <summary>The box as it is, around the pivot at (0, 0).</summary>
    public Rect Box
    {
        get
        {
            var size = BoxSize;
            return new(-size.X * Pivot.X, -size.Y * Pivot.Y, size.X, size.Y);
        }
    }

    public Vector2 BoxSize => _givenSize ?? (Size + (ParentBox.Size * (_anchors.Max - _anchors.Min)));

    /// <summary>Keeps out of the row, column or grid that its parent makes.</summary>
    public bool IgnoresLayout
    {
        get => _ignoresLayout;
        set => Change(ref _ignoresLayout, value);
    }

    /// <summary>Where the box lies in the parent's own pixels.</summary>
    internal Rect BoxInParent
    {
        get
        {
            var (box, origin) = (Box, Origin + new Vector2(LocalPosition.X, LocalPosition.Y));
            return new(origin.X + (box.X * Scale.X), origin.Y + (box.Y * Scale.Y), box.Width * Scale.X, box.Height * Scale.Y);
        }
    }

    private protected override Vector2 Origin
    {
        get
        {
            var parent = ParentBox;
            var hold = _anchors.Min + ((_anchors.Max - _anchors.Min) * Pivot);
            return new Vector2(parent.X, parent.Y) + (parent.Size * hold) + _at;
        }
    }

    private Rect ParentBox => Parent is UiNode parent ? parent.Box : default;

    /// <summary>Fills the parent but for these distances.</summary>
    public UiNode Inset(float left, float top, float right, float bottom)
    {
        Anchors = Anchors.Fill;
        Pivot = new(0.5f, 0.5f);
        Size = new(-left - right, -top - bottom);
        At = new((left - right) / 2, (bottom - top) / 2);
        return this;
    }

    /// <summary>Bottom left, top left, top right, bottom right: pixels of the screen on a canvas, else world units.</summary>
    public Vector2[] WorldCorners()
    {
        var box = Box;
        return
        [
            LocalToWorld(new(box.Left, box.Bottom)), LocalToWorld(new(box.Left, box.Top)),
            LocalToWorld(new(box.Right, box.Top)), LocalToWorld(new(box.Right, box.Bottom)),
        ];
    }

    /// <summary>A point of the screen in this node's own pixels, around its pivot.</summary>
    public Vector2 FromScreen(Vector2 pixels) => WorldToLocal(pixels);

    /// <summary>Given by a canvas, whose node fills the screen wherever it hangs.</summary>
    internal void Give(Vector2 size, Matrix3x2 place)
    {
        Change(ref _givenSize, size);
        Change(ref _givenPlace, place);
    }

    /// <summary>It stays what it is when the anchors change from here on.</summary>
    internal void KeepPivot() => Pivot = Pivot;

    /// <summary>Puts the box into a row, column or grid by its upper left corner.</summary>
    internal void PutAt(Vector2 upperLeft, Vector2 size)
    {
        KeepPivot();
        Anchors = Anchors.TopLeft;
        Size = size;
        At = upperLeft + (size * (Pivot - Vector2.UnitY));
    }

    protected override Matrix3x2 FindLocalPlace()
    {
        if (_givenPlace is { } given)
        {
            return base.FindLocalPlace() * given;
        }

        return base.FindLocalPlace() * Matrix3x2.CreateTranslation(Origin);
    }

    private void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            MarkMoved();
        }
    }
}
