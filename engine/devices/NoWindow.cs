namespace Zerin.Engine;

/// <summary>Stands in for the window where nobody looks.</summary>
public sealed class NoWindow(int width = 1920, int height = 1080) : IWindow
{
    public (int Width, int Height) PixelSize => (width, height);

    public void Open() { }

    public void ReadInput(InputState input) { }

    public void Show(PictureMaker pictures) { }

#pragma warning disable RS0030 // Only the last requests of a quitting game wait here.
    public void WaitForNextFrame(double seconds) => Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, seconds)));
#pragma warning restore RS0030

    public void Dispose() { }
}
