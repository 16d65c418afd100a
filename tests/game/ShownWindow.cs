using Zerin.Engine;

namespace Kivo.Tests;

/// <summary>
/// Lets people watch what a test plays: <c>WINDOW=1 ./test WORD</c>. The game itself knows nothing of it, and what they do in
/// the window counts for nothing.
/// </summary>
internal sealed class ShownWindow(IWindow tested) : IWindow
{
    // Tests play many times as fast as children.
    private const int StepsAPicture = 10;

    private readonly SdlWindow _shown = new("Kivo, played by a test", tested.PixelSize.Width, tested.PixelSize.Height);
    private readonly InputState _unheard = new();
    private int _steps;

    public static bool IsWanted => Environment.GetEnvironmentVariable("WINDOW") is { Length: > 0 };

    public (int Width, int Height) PixelSize => tested.PixelSize;

    public DisplayMode Mode => tested.Mode;

    public IReadOnlyList<DisplayMode> Modes => tested.Modes;

    public bool IsFullScreen => tested.IsFullScreen;

    public void Open() => tested.Open();

    public void Resize(int width, int height, bool fullScreen) => tested.Resize(width, height, fullScreen);

    public void ReadInput(InputState input) => _shown.ReadInput(_unheard);

    public void Show(PictureMaker pictures)
    {
        if (_steps == 0)
        {
            _shown.Open(); // The tests' loop opens none.
        }

        if (_steps++ % StepsAPicture == 0)
        {
            _shown.Show(pictures);
        }
    }

    public void WaitForNextFrame(double seconds) => tested.WaitForNextFrame(seconds);

    public void Dispose()
    {
        _shown.Dispose();
        tested.Dispose();
    }
}
