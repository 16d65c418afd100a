namespace Zerin.Engine;

/// <summary>The one texture that a player's pictures go to, or the film that draws itself, and the renderer that shows it.</summary>
internal sealed class VideoScreen(VideoPlayer player)
{
    private Image? _image;

    public Texture? Texture { get; private set; }

    public bool ShowsFilm => _image?.Film is not null;

    /// <summary>Puts up an empty texture, so that the end of the last video does not flash up.</summary>
    public void Clear(int width, int height) =>
        PutUp(width > 0 && height > 0 ? Texture.Blank(width, height) : null);

    public void Show(VideoPicture picture, int width, int height)
    {
        if (Texture is not { IsOpaque: true } || Texture.Width != width || Texture.Height != height)
        {
            PutUp(Texture.Blank(width, height, isOpaque: true));
        }

        Texture?.WritePixels(picture.Pixels);
    }

    public bool Shows(Film film) => _image?.Film == film;

    public void Show(Film film)
    {
        _image ??= player.Target ?? player.Get<Image>();
        if (_image is { } image && image.Film != film)
        {
            image.Film = film;
            Picture.Rearranged(); // Everything new in it is made into pixels at once.
        }
    }

    public void Close()
    {
        if (_image is not null)
        {
            _image.Film = null;
        }

        if (_image is not null && _image.Texture == Texture)
        {
            _image.Texture = null;
        }

        Texture?.Dispose();
    }

    private void PutUp(Texture? texture)
    {
        Texture?.Dispose();
        Texture = texture;
        _image = player.Target ?? player.Get<Image>();
        if (_image is not null)
        {
            _image.Sprite = null;
            _image.Film = null;
            _image.Texture = texture;
        }
        else if (player.Get<SpriteRenderer>() is { } renderer)
        {
            renderer.Sprite = texture is null ? null : Sprite.Create(texture);
        }
    }
}
