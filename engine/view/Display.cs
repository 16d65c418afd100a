namespace Zerin.Engine;

/// <summary>The real window: its size, the sizes it can take, and how often it is drawn.</summary>
public static class Display
{
    /// <summary>What the display shows now, whatever the size of the window.</summary>
    public static DisplayMode Current => Window.Mode;

    /// <summary>All sizes of the display, without repeats, smallest first.</summary>
    public static IReadOnlyList<DisplayMode> Modes => Window.Modes
        .OrderByDescending(static mode => mode.RefreshRate)
        .DistinctBy(static mode => (mode.Width, mode.Height))
        .OrderBy(static mode => mode.Width).ThenBy(static mode => mode.Height)
        .ToArray();

    public static (int Width, int Height) WindowSize => Window.PixelSize;

    public static bool IsFullScreen => Window.IsFullScreen;

    /// <summary>Pictures a second, 30 or 60. The game itself always runs at 60 steps.</summary>
    public static int DrawingRate
    {
        get => Game.Current.Pictures.DrawingRate;
        set => Game.Current.Pictures.DrawingRate = Math.Clamp(value, 1, 60);
    }

    /// <summary>
    /// For what is looked at for minutes without a touch, such as a book that reads itself: the computer doesn't fall asleep,
    /// and the pictures keep their pace. A video that plays does the same by itself.
    /// </summary>
    public static bool StaysAwake
    {
        get => Game.Current.Pictures.IsWatched;
        set => Game.Current.Pictures.IsWatched = value;
    }

    /// <summary>Gives back the memory of all that was on the screen and isn't any more. For a quiet moment: it takes longer than a picture has.</summary>
    public static void TidyUp() => Game.Current.Pictures.TidyUp();

    private static IWindow Window => Game.Current.Devices.Window;

    /// <summary>The picture by which the window is found among others. It stays the caller's.</summary>
    public static void ShowIcon(Texture icon) => Window.ShowIcon(icon);

    /// <summary>Lets the player see the window of another program. A game on the whole screen makes room until the player comes back.</summary>
    public static void StepAside() => Game.Current.Single<Aside>().Step();

    /// <summary>Fills the screen again at once, if the game has stepped aside.</summary>
    public static void ComeBack() => Game.Current.Single<Aside>().ComeBack();

    /// <summary>Full screen takes the size of the display. Until the first picture the virtual screen takes the new shape.</summary>
    public static void SetResolution(int width, int height, bool fullScreen)
    {
        Game.Current.Single<Aside>().StayAsItIs();
        Window.Resize(width, height, fullScreen);
        if (!Game.Current.Pictures.HasShownAny)
        {
            Game.Current.Pictures.TakeShapeOf(Window);
        }
    }
}
