/*
 * Lets a game run without a real window: Show paints into a memory surface, while opening, input
 * and waiting do nothing.
 */
namespace Zerin.Engine.Tests;

/// <summary>Draws what it is shown into memory, and counts.</summary>
internal sealed class PaintedWindow : IWindow
{
    private MemorySurface _surface = new(960, 540);

    public int Pictures { get; private set; }
    public int CallsToFront { get; private set; }
    public (int Width, int Height) PixelSize => (_surface.Width, _surface.Height);

    public void Open() { }

    /// <summary>
    /// Starts with a new surface, so PixelSize changes at once and the last picture is lost;
    /// fullScreen is ignored.
    /// </summary>
    public void Resize(int width, int height, bool fullScreen)
    {
        _surface.Dispose();
        _surface = new(width, height);
    }

    public void ComeToFront() => CallsToFront++;

    public void ReadInput(InputState input) { }

    public void Show(PictureMaker pictures)
    {
        pictures.Paint(_surface);
        Pictures++;
    }

    public void WaitForNextFrame(double seconds) { }

    public void Dispose() => _surface.Dispose();
}
