namespace Zerin.Engine;

/// <summary>
/// The place of a picture between the others: by sorting layer, then order, then depth, then age. What compares higher
/// is drawn later and lies in front.
/// </summary>
internal readonly record struct DrawingOrder(int Layer, int Order, float Depth, int Age) : IComparable<DrawingOrder>
{
    // A canvas has no depth: it covers the world's pictures of its own layer and order.
    public static DrawingOrder Of(Canvas canvas) =>
        new(SortingLayers.IndexOf(canvas.SortingLayer), canvas.Order, float.NegativeInfinity, canvas.Node.Id);

    /// <summary>Of what shows the node: the sorting group or canvas that it belongs to, or a picture on or below it.</summary>
    public static DrawingOrder Of(Node node)
    {
        DrawingOrder? found = null;
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Get<SortingGroup>() is { IsActive: true } group)
            {
                found = new(SortingLayers.IndexOf(group.SortingLayer), group.Order, above.Depth, above.Id);
            }
            else if (above.Get<Canvas>() is { IsActive: true } canvas)
            {
                return Of(canvas);
            }
        }

        return found ?? (FindRenderer(node) is { } renderer
            ? new(SortingLayers.IndexOf(renderer.SortingLayer), renderer.Order, renderer.Node.Depth, renderer.Node.Id)
            : new(SortingLayers.IndexOf(SortingLayers.Default), 0, node.Depth, node.Id));
    }

    public int CompareTo(DrawingOrder other)
    {
        var byLayer = Layer.CompareTo(other.Layer);
        var byOrder = byLayer != 0 ? byLayer : Order.CompareTo(other.Order);
        var byDepth = byOrder != 0 ? byOrder : other.Depth.CompareTo(Depth);
        return byDepth != 0 ? byDepth : Age.CompareTo(other.Age);
    }

    private static Renderer? FindRenderer(Node node)
    {
        if (node.Get<Renderer>() is { } own)
        {
            return own;
        }

        for (var i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i].Active && FindRenderer(node.Children[i]) is { } below)
            {
                return below;
            }
        }

        return null;
    }
}
