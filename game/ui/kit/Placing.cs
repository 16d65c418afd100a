using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Finishes nodes where no initialiser can.</summary>
public static class Placing
{
    /// <summary>Puts the middle of the box at a distance from that corner, edge or middle of its parent.</summary>
    public static T PlacedAt<T>(this T node, Anchors anchors, Vector2 at = default) where T : UiNode
    {
        (node.Anchors, node.Pivot, node.At) = (anchors, new(0.5f, 0.5f), at);
        return node;
    }

    /// <summary>Gives a node of the kit a behaviour of your own.</summary>
    public static T With<T>(this T node, Component component) where T : UiNode
    {
        node.Add(component);
        return node;
    }
}
