namespace Zerin.Engine;

/// <summary>Looks like another renderer, without its behaviour: the ghost of a piece that a hand shows how to drag.</summary>
internal sealed class Likeness : Renderer
{
    private readonly Renderer _original;

    private Likeness(Renderer original)
    {
        _original = original;
        (Colour, Order, Mask, TakesPointer) = (original.Colour, original.Order, original.Mask, false);
        if (original.Effects is { } effects)
        {
            Material = effects;
        }
    }

    internal override Rect Extent => _original.Extent;

    /// <summary>The branch as it looks now, at its scale in the world.</summary>
    public static Node Of(Node source, string sortingLayer)
    {
        var ghost = Copy(source, sortingLayer);
        (ghost.Name, ghost.LocalPosition, ghost.Scale, ghost.Angle) =
            ($"Ghost {source.Name}", default, source.WorldScale, source.WorldAngle);
        return ghost;
    }

    internal override void Paint(Painter painter) => _original.Paint(painter);

    private static Node Copy(Node source, string sortingLayer)
    {
        var copy = source is UiNode box
            ? new UiNode(source.Name) { Anchors = box.Anchors, Pivot = box.Pivot, At = box.At, Size = box.Size }
            : new Node(source.Name);
        (copy.LocalPosition, copy.Scale, copy.Angle, copy.Active) = (source.LocalPosition, source.Scale, source.Angle, source.Active);
        foreach (var renderer in source.GetAll<Renderer>())
        {
            if (renderer.Enabled)
            {
                copy.Add(new Likeness(renderer) { SortingLayer = sortingLayer });
            }
        }

        foreach (var child in source.Children)
        {
            copy.Children.Add(Copy(child, sortingLayer));
        }

        return copy;
    }
}
