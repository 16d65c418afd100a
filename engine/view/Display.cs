namespace Zerin.Engine;

/// <summary>The real window: its size, the sizes it can take, and how often it is drawn.</summary>
public static class Display
{
    public static DisplayMode Current => throw new NotImplementedException();

    /// <summary>All sizes of the display, without repeats, smallest first.</summary>
    public static IReadOnlyList<DisplayMode> Modes => throw new NotImplementedException();

    public static bool IsFullScreen => throw new NotImplementedException();

    /// <summary>Pictures a second, 30 or 60. The game itself always runs at 60 steps.</summary>
    public static int DrawingRate
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public static bool VerticalSync
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public static void SetResolution(int width, int height, bool fullScreen) => throw new NotImplementedException();
}
