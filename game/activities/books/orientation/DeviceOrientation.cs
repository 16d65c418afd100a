namespace Zerin.BookPlayer.V3;

/// <summary>How a book may be held: wide with two pages, upright with one.</summary>
public enum DeviceOrientation
{
    LandscapeAny = 0,
    PortraitAny = 1,

    /// <summary>As the screen is.</summary>
    Any = 2,
}
