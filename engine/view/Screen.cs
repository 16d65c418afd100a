using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// The virtual screen, on which everything is laid out: 1080 pixels high, and as wide as the window's shape asked for
/// at the start. Later changes of the window only scale it. Its origin is the lower left corner.
/// </summary>
public static class Screen
{
    public const float DefaultHeight = 1080;

    /// <summary>Its pixels that make one unit of the world, unless a camera sees more or less than usual.</summary>
    public const float PixelsPerUnit = 100;

    public static float Width => Game.Current.Pictures.VirtualSize.X;
    public static float Height => Game.Current.Pictures.VirtualSize.Y;
    public static Vector2 Size => Game.Current.Pictures.VirtualSize;

    /// <summary>Its pixels in an inch of the display.</summary>
    public static float Dpi => Game.Current.Devices.Window.Dpi * Height / Math.Max(1, Display.WindowSize.Height);
}
