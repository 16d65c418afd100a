namespace Zerin.Engine;

/// <summary>The one texture that a player's pictures go to, and the renderer that shows it.</summary>
internal sealed class VideoScreen(VideoPlayer player)
{
    private Image? _image;

    public Texture? Texture { get; private set; }

    /// <summary>Puts up an empty texture, so that the end of the last video does not flash up.</summary>
    public void Clear(int width, int height)
    {
        Texture?.Dispose();
        Texture = width > 0 && height > 0 ? Texture.Blank(width, height) : null;
        _image = player.Target ?? player.Get<Image>();
        if (_image is not null)
        {
            _image.Sprite = null;
            _image.Texture = Texture;
        }
        else if (player.Get<SpriteRenderer>() is { } renderer)
        {
            renderer.Sprite = Texture is null ? null : Sprite.Create(Texture);
        }
    }

    public void Show(VideoPicture picture, int width, int height)
    {
        if (Texture is null || Texture.Width != width || Texture.Height != height)
        {
            Clear(width, height);
        }

        Texture?.WritePixels(picture.Pixels);
    }

    public void Close()
    {
        if (_image is not null && _image.Texture == Texture)
        {
            _image.Texture = null;
        }

        Texture?.Dispose();
    }
}
