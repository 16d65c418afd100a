/*
 * Layout calls FindSize first, may resize the node, and then calls Place with the room that
 * results.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>Children below each other, from top to bottom.</summary>
public sealed class Column : Layout
{
    public float Spacing { get; set => Picture.Set(ref field, value); }

    /// <summary>Makes all children as wide as the column.</summary>
    public bool Stretches { get; set => Picture.Set(ref field, value); }

    /// <summary>
    /// Goes into Layout's fingerprint; a setting left out here would change without the children
    /// being placed anew.
    /// </summary>
    private protected override int FindSettings() => HashCode.Combine(Spacing, Stretches);

    private protected override Vector2 FindSize(List<UiNode> children, Vector2 room)
    {
        var size = new Vector2(0, Spacing * Math.Max(0, children.Count - 1));
        foreach (var child in children)
        {
            size = new(MathF.Max(size.X, child.BoxSize.X), size.Y + child.BoxSize.Y);
        }

        return size;
    }

    private protected override void Place(List<UiNode> children, Rect part, Vector2 room)
    {
        var y = part.Y;
        foreach (var child in children)
        {
            var size = child.BoxSize;
            // Each child is aligned by itself, so part.X isn't used: room 100, width 40 and
            // Align.Min.X 0.5 give 30 plus the padding.
            var x = Stretches ? Padding.Left : Padding.Left + ((room.X - size.X) * Align.Min.X);
            child.PutAt(new(x, -y), Stretches ? size with { X = room.X } : size);
            y += size.Y + Spacing;
        }
    }
}
