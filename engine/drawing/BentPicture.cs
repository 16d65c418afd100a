namespace Zerin.Engine;

/// <summary>
/// Pictures on paper that bends around an upright line: a page that is turned. It is laid down in strips, the first one
/// lowest, which needs no graphics device to be quick.
/// </summary>
public sealed class BentPicture(int stripCount) : Renderer
{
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

        Game.Current.Pictures.Hurry();
        Picture.Changed();
    }

    internal override void Paint(Painter painter)
    {
        foreach (var (picture, index, place, light) in _strips)
        {
            if (picture is { IsAlive: true } && place.Width > 0)
            {
                // Whole pixels, so that the strips meet without a seam.
                var (left, right) = (picture.Width * index / StripCount, picture.Width * (index + 1) / StripCount);
                painter.DrawStrip(picture, left, right, place, new Colour(light, light, light, 1));
            }
        }
    }
}
