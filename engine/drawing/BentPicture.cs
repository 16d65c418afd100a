using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Pictures on paper that bends around an upright line: a page that is turned. It is laid down in strips, the first one
/// lowest, which needs no graphics device to be quick.
/// </summary>
public sealed class BentPicture(int stripCount) : Renderer
{
    private readonly Dictionary<Texture, Sprite[]> _cut = [];
    private readonly BentStrip[] _strips = new BentStrip[stripCount];
    private Rect _extent;

    /// <summary>How many strips make a whole picture.</summary>
    public int StripCount => _strips.Length;

    internal override Rect Extent => _extent;

    /// <summary>One strip for each part of the paper.</summary>
    public void Show(ReadOnlySpan<BentStrip> strips)
    {
        strips.CopyTo(_strips);
        _extent = strips[0].Place;
        foreach (var strip in strips)
        {
            _extent = _extent.Joined(strip.Place);
        }

        Picture.Changed();
    }

    protected internal override void OnDisable() => _cut.Clear();

    internal override void Paint(Painter painter)
    {
        foreach (var (picture, index, place, light) in _strips)
        {
            if (picture is not { IsAlive: true } || place.Width <= 0)
            {
                continue;
            }

            var sprite = Cut(picture)[index];
            var stretch = Matrix3x2.CreateScale(place.Width / sprite.Size.X, place.Height / sprite.Size.Y) * Matrix3x2.CreateTranslation(place.Centre);
            painter.Draw(sprite, stretch, new Colour(light, light, light, 1));
        }
    }

    private Sprite[] Cut(Texture picture)
    {
        if (!_cut.TryGetValue(picture, out var sprites))
        {
            sprites = new Sprite[_strips.Length];
            for (var i = 0; i < sprites.Length; i++)
            {
                // Whole pixels, so that the strips meet without a seam.
                var (left, right) = (picture.Width * i / sprites.Length, picture.Width * (i + 1) / sprites.Length);
                sprites[i] = Sprite.Create(picture, new Rect(left, 0, right - left, picture.Height));
            }

            _cut[picture] = sprites;
        }

        return sprites;
    }
}
