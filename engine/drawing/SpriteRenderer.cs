using System.Numerics;

namespace Zerin.Engine;

/// <summary>Shows a sprite in the world.</summary>
public sealed class SpriteRenderer : Renderer
{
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

    internal override Rect Extent => throw new NotImplementedException();

    internal override void Paint(Painter painter) => throw new NotImplementedException();
}
