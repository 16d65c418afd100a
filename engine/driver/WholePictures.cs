using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Shows pictures as a window does, which only gets the parts that have changed. Every tenth is also drawn whole, and what is shown
/// has to be the same to the last pixel.
/// </summary>
internal sealed class WholePictures : IDisposable
{
    private const int PicturesBetween = 10;

    // To draw all that a test plays would take several times as long as to play it.
    private const int PicturesInARow = 20;
    private const int PicturesARound = 100;

    private readonly MemorySurface _surface;
    private readonly MemoryPage _shown;
    private readonly MemoryPage _whole;
    private int _asked;
    private int _drawn;

    public WholePictures(int width, int height)
    {
        (_surface, _shown, _whole) = (new(width, height), new(width, height), new(width, height));
        _surface.Finished += Show;
    }

    public void Draw(PictureMaker pictures)
    {
        if (_asked++ % PicturesARound < PicturesInARow)
        {
            pictures.Paint(_surface);
        }
    }

    public void Dispose()
    {
        _surface.Dispose();
        _shown.Dispose();
        _whole.Dispose();
    }

    private void Show()
    {
        foreach (var patch in _surface.Changed.All)
        {
            for (var row = patch.Top; row < patch.Bottom; row++)
            {
                _surface.Page.Pixels.Row(row, patch.Left, patch.Right).CopyTo(_shown.Pixels.Row(row, patch.Left, patch.Right));
            }
        }

        _surface.Changed.Clear();
        if (++_drawn % PicturesBetween == 0)
        {
            _surface.DrawWhole(_whole);
            Compare(_shown.Picture, _whole.Picture);
        }
    }

    private void Compare(SKPixmap shown, SKPixmap whole)
    {
        ReadOnlySpan<uint> a = shown.GetPixelSpan<uint>();
        ReadOnlySpan<uint> b = whole.GetPixelSpan<uint>();
        if (a.CommonPrefixLength(b) is var first && first < a.Length)
        {
            throw new InvalidOperationException(
                $"Picture {_drawn} of the scene '{Scene.Active.Name}' is not what it is when it is drawn whole: the pixel at " +
                $"({first % shown.Width}, {first / shown.Width}) of {shown.Width} x {shown.Height} is {a[first]:X8} instead of {b[first]:X8}.");
        }
    }
}
