/*
 * Adds up the children's widths and gaps for its size, then walks them with the same gaps to place
 * them.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>Children beside each other, from left to right.</summary>
public sealed class Row : Layout
{
    public float Spacing { get; set => Picture.Set(ref field, value); }

    /// <summary>Makes all children as high as the row.</summary>
    public bool Stretches { get; set => Picture.Set(ref field, value); }

    private protected override int FindSettings() => HashCode.Combine(Spacing, Stretches);

    private protected override Vector2 FindSize(List<UiNode> children, Vector2 room)
    {
        // An empty row has no gaps, rather than minus one.
        var size = new Vector2(Spacing * Math.Max(0, children.Count - 1), 0);
        foreach (var child in children)
        {
            size = new(size.X + child.BoxSize.X, MathF.Max(size.Y, child.BoxSize.Y));
        }

        return size;
    }

    private protected override void Place(List<UiNode> children, Rect part, Vector2 room)
    {
        var x = part.X;
        foreach (var child in children)
        {
            var size = child.BoxSize;
            // Measured downwards: with room 100, a child of 40 and Align.Min.Y 0.5 it lies 30
            // below the top padding; 1 puts it right there.
            var y = Stretches ? Padding.Top : Padding.Top + ((room.Y - size.Y) * (1 - Align.Min.Y));
            // PutAt takes y upwards, hence the minus.
            child.PutAt(new(x, -y), Stretches ? size with { Y = room.Y } : size);
            x += size.X + Spacing;
        }
    }
}
