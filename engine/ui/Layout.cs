using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Places the active children of its node by itself. The result can be read from the next step on. Switched off it
/// leaves them where they are.
/// </summary>
public abstract class Layout : Component, IFitted
{
    private readonly List<UiNode> _children = [];
    private int _laidOut;

    public Margins Padding { get; set => Picture.Set(ref field, value); }

    /// <summary>Where the children stand in the space that is left over.</summary>
    public Anchors Align { get; set => Picture.Set(ref field, value); } = Anchors.Centre;

    /// <summary>Gives the node just the size that its children need.</summary>
    public bool FitsWidth { get; set => Picture.Set(ref field, value); }
    public bool FitsHeight { get; set => Picture.Set(ref field, value); }

    protected internal override void OnEnable()
    {
        _laidOut = 0;
        Game.Current.Layouts.Add(this);
    }

    protected internal override void OnDisable() => Game.Current.Layouts.Remove(this);

    void IFitted.Fit()
    {
        if (Node is not UiNode box)
        {
            throw new InvalidOperationException($"The {GetType().Name} on '{Node}' needs a UiNode to stand on.");
        }

        FindChildren();
        if (_laidOut == Fingerprint(box))
        {
            return;
        }

        var paddings = new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
        var needed = FindSize(_children, box.BoxSize - paddings);
        Resize(box, needed + paddings);

        var room = box.BoxSize - paddings;
        var free = (room - needed) * new Vector2(Align.Min.X, 1 - Align.Min.Y);
        Place(_children, new Rect(Padding.Left + free.X, Padding.Top + free.Y, needed.X, needed.Y), room);
        _laidOut = Fingerprint(box);
    }

    /// <summary>The size that the children take when there is that much room for them.</summary>
    private protected abstract Vector2 FindSize(List<UiNode> children, Vector2 room);

    /// <summary>Puts the children into a part of the box, which is counted from the upper left corner downwards.</summary>
    private protected abstract void Place(List<UiNode> children, Rect part, Vector2 room);

    /// <summary>Everything about the own settings that matters for the places.</summary>
    private protected abstract int FindSettings();

    private void FindChildren()
    {
        _children.Clear();
        for (var i = 0; i < Node.Children.Count; i++)
        {
            if (Node.Children[i] is UiNode { Active: true, IsDying: false, IgnoresLayout: false } child)
            {
                _children.Add(child);
            }
        }
    }

    private void Resize(UiNode box, Vector2 wanted)
    {
        var change = wanted - box.BoxSize;
        box.Size += new Vector2(FitsWidth ? change.X : 0, FitsHeight ? change.Y : 0);
    }

    private int Fingerprint(UiNode box)
    {
        var print = new HashCode();
        print.Add(box.BoxSize);
        print.Add(Padding);
        print.Add(Align);
        print.Add(FitsWidth);
        print.Add(FitsHeight);
        print.Add(FindSettings());
        for (var i = 0; i < _children.Count; i++)
        {
            print.Add(_children[i].Id);
            print.Add(_children[i].BoxSize);
        }

        return print.ToHashCode();
    }
}
