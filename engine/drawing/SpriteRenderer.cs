/*
 * Places a sprite around its pivot and draws it flipped, resized or cut to an arc. Extent gives
 * the place in pixels, and both Paint and Locate build on it, so they agree about where the sprite
 * lies. IsSolid and Locate both answer whether something behind can be hidden; Locate also turns
 * down what is flipped or turned.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>Shows a sprite in the world.</summary>
public sealed class SpriteRenderer : Renderer
{
    private const float FullCircle = 360;

    private Sprite? _sprite;
    private bool _flipX;
    private bool _flipY;
    private Vector2? _size;

    public Sprite? Sprite
    {
        get => _sprite;
        set => Set(ref _sprite, value);
    }

    public bool FlipX
    {
        get => _flipX;
        set => Set(ref _flipX, value);
    }

    public bool FlipY
    {
        get => _flipY;
        set => Set(ref _flipY, value);
    }

    /// <summary>Drawn size in units; null for the sprite's own.</summary>
    public Vector2? Size
    {
        get => _size;
        set => Set(ref _size, value);
    }

    /// <summary>Nothing behind it shines through.</summary>
    internal bool IsSolid => _sprite?.Texture is { IsOpaque: true, IsAlive: true } && Colour.A >= 1 && Effects is null && Mask is null;

    /// <summary>
    /// Counted from the pivot, in pixels. A flip swaps the shares on both sides of the pivot: with
    /// pivot.X 0.25 the left edge lies 0.25 of the width to its left, flipped 0.75.
    /// </summary>
    internal override Rect Extent
    {
        get
        {
            if (_sprite is null)
            {
                return default;
            }

            // Flipping happens around the pivot.
            var size = _size ?? (_sprite.Size / _sprite.PixelsPerUnit);
            var (pivot, pixels) = (_sprite.Pivot, size * Screen.PixelsPerUnit);
            return new(
                -pixels.X * (_flipX ? 1 - pivot.X : pivot.X), -pixels.Y * (_flipY ? 1 - pivot.Y : pivot.Y), pixels.X, pixels.Y);
        }
    }

    /// <summary>Where a part of its sprite lies on the surface; empty when something behind shows through.</summary>
    internal Rect Locate(SolidArea part, in Matrix3x2 toSurface)
    {
        var (extent, size) = (Extent, _sprite?.Size ?? Vector2.One);
        // Extent is in pixels but the node's matrix takes units, so the scale comes first.
        var place = Matrix3x2.CreateScale(1 / Screen.PixelsPerUnit) * Node.ToWorld * toSurface;
        if (Colour.A < 1 || Effects is not null || Mask is not null || _flipX || _flipY || place is not { M12: 0, M21: 0 })
        {
            return default;
        }

        var scale = extent.Size / size;
        // The part counts its rows down from the sprite's top, while Extent counts upwards, hence
        // the minus.
        var corner = Vector2.Transform(new(extent.Left + (part.Left * scale.X), extent.Top - (part.Top * scale.Y)), place);
        var opposite = Vector2.Transform(new(extent.Left + (part.Right * scale.X), extent.Top - (part.Bottom * scale.Y)), place);
        return Rect.Between(Vector2.Min(corner, opposite), Vector2.Max(corner, opposite));
    }

    internal override void Paint(Painter painter)
    {
        if (_sprite is null)
        {
            return;
        }

        // A texture from the effects takes the sprite's place, but is still fitted to the sprite's
        // Extent.
        var shown = Effects?.GetTexture(Material.PictureName)?.Whole ?? _sprite;
        var arc = Effects?.GetFloat(Material.ArcName, FullCircle) ?? FullCircle;
        // A full circle needs no clip, and an arc of zero or less shows nothing.
        if (arc >= FullCircle)
        {
            painter.Draw(shown, Extent, _flipX, _flipY);
        }
        else if (arc > 0)
        {
            painter.BeginInsideArc(Extent, arc);
            painter.Draw(shown, Extent, _flipX, _flipY);
            painter.EndInside();
        }
    }
}
