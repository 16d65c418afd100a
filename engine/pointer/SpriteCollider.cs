using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Is touched where a sprite shows something, and not where the picture is transparent. Against other colliders its whole
/// box counts.
/// </summary>
public sealed class SpriteCollider : Collider
{
    private Sprite? _sprite;
    private SpriteShape? _shape;

    /// <summary>The renderer of the same node.</summary>
    public required SpriteRenderer Shown { get; init; }

    internal override ColliderShape Shape => ColliderShape.Box(Shown.Extent * (1 / Shown.PixelsPerUnit), Node.ToWorld);

    public override bool Contains(Vector2 worldPoint)
    {
        if (Shown.Sprite is not { } sprite || !Shape.Contains(worldPoint))
        {
            return false;
        }

        if (_shape is null || _sprite != sprite)
        {
            (_sprite, _shape) = (sprite, SpriteShape.Of(sprite));
        }

        var extent = Shown.Extent;
        var point = Node.WorldToLocal(worldPoint) * Shown.PixelsPerUnit;
        var share = (point - new Vector2(extent.X, extent.Y)) / extent.Size;
        return _shape.Covers(new(Shown.FlipX ? 1 - share.X : share.X, Shown.FlipY ? 1 - share.Y : share.Y));
    }
}
