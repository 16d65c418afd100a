namespace Zerin.Engine;

/// <summary>Shows a sprite, a texture or a video in the box of its node.</summary>
public sealed class Image : Renderer
{
    private Sprite? _sprite;
    private Texture? _texture;
    private bool _keepsAspect = true;
    private bool _isTiled;
    private float _fillAmount = 1;
    private Colour? _outline;
    private float _outlineWidth = 9;
    private float _cornerRadius;

    public Sprite? Sprite
    {
        get => _sprite;
        set => Set(ref _sprite, value);
    }

    /// <summary>Shown when there is no sprite.</summary>
    public Texture? Texture
    {
        get => _texture;
        set => Set(ref _texture, value);
    }

    /// <summary>Fits the picture into the box instead of stretching it.</summary>
    public bool KeepsAspect
    {
        get => _keepsAspect;
        set => Set(ref _keepsAspect, value);
    }

    public bool IsTiled
    {
        get => _isTiled;
        set => Set(ref _isTiled, value);
    }

    /// <summary>Share of the width that is shown, from the left.</summary>
    public float FillAmount
    {
        get => _fillAmount;
        set => Set(ref _fillAmount, value);
    }

    /// <summary>A line around the picture's own shape; null for none.</summary>
    public Colour? Outline
    {
        get => _outline;
        set => Set(ref _outline, value);
    }

    public float OutlineWidth
    {
        get => _outlineWidth;
        set => Set(ref _outlineWidth, value);
    }

    public float CornerRadius
    {
        get => _cornerRadius;
        set => Set(ref _cornerRadius, value);
    }

    internal override Rect Extent => throw new NotImplementedException();

    internal override void Paint(Painter painter) => throw new NotImplementedException();

    /// <summary>Gives the node the size of the picture.</summary>
    public void TakeNativeSize()
    {
        if (Sprite is { } sprite && Node is UiNode node)
        {
            node.Size = sprite.Size;
        }
    }
}
