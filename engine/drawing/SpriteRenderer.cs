using System.Numerics;

namespace Zerin.Engine;

/// <summary>Shows a sprite in the world.</summary>
public sealed class SpriteRenderer : Renderer
{
    private const float UnitPixels = 100;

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
            var (pivot, pixels) = (_sprite.Pivot, size * UnitPixels);
            return new(
                -pixels.X * (_flipX ? 1 - pivot.X : pivot.X), -pixels.Y * (_flipY ? 1 - pivot.Y : pivot.Y), pixels.X, pixels.Y);
        }
    }

    internal override void Paint(Painter painter)
    {
        if (_sprite is not null)
        {
            painter.Draw(_sprite, Extent, _flipX, _flipY);
        }
    }
}
