namespace Zerin.Engine;

/// <summary>Nobody looks at it. Waiting for a frame moves the clock, and only takes as long where real work runs.</summary>
internal sealed class DriverWindow(StepClock clock, int width, int height) : IWindow
{
    private WholePictures? _pictures;

    public (int Width, int Height) PixelSize { get; private set; } = (width, height);

    /// <summary>The display is no larger, so that a game that fills it costs no more to draw.</summary>
    public DisplayMode Mode { get; } = new(width, height, 60);

    public IReadOnlyList<DisplayMode> Modes { get; } = [new(1280, 720, 60), new(1600, 900, 60), new(1920, 1080, 60)];
    public bool IsFullScreen { get; private set; }
    public string CopiedText { get; private set; } = "";

    public bool ComparesPictures { get; set; }

    public void Open() { }

    public void Resize(int width, int height, bool fullScreen)
    {
        (PixelSize, IsFullScreen) = ((width, height), fullScreen);
        _pictures?.Dispose();
        _pictures = null;
    }

    public void CopyText(string text) => CopiedText = text;

    public void ReadInput(InputState input) { }

    public void Show(PictureMaker pictures)
    {
        if (ComparesPictures)
        {
            _pictures ??= new(PixelSize.Width, PixelSize.Height);
            _pictures.Draw(pictures);
        }
    }

    public void WaitForNextFrame(double seconds)
    {
        clock.Advance(seconds);
        GiveTime(seconds);
    }

    /// <summary>Lets requests and decoding that run beside the loop get on. False when there are none.</summary>
    public static bool GiveTime(double seconds)
    {
        if (Game.Current.Single<Background>().RunningCount == 0)
        {
            return false;
        }

#pragma warning disable RS0030 // Here real time has to pass: a real server or decoder is at work.
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
#pragma warning restore RS0030
        return true;
    }

    public void Dispose() => _pictures?.Dispose();
}
