using App.Core.Utilities;
using Zerin.Engine;

namespace App.Activities.Books.Stack.Screens;

/// <summary>
/// The screen as a device that can be turned. A computer's can't: whoever may only be read upright gets an upright part in
/// the middle.
/// </summary>
public sealed class DeviceScreen
{
    private const float UprightShape = 0.75f;

    public static DeviceScreen Current => Game.Current.Single<DeviceScreen>();

    public ScreenOrientation Orientation { get; set; } = ScreenOrientation.LandscapeLeft;

    public bool AutorotateToLandscapeLeft { get; set; } = true;

    public bool AutorotateToLandscapeRight { get; set; } = true;

    public bool AutorotateToPortrait { get; set; }

    public bool AutorotateToPortraitUpsideDown { get; set; }

    /// <summary>The part of the virtual screen that is used.</summary>
    public Rect View
    {
        get
        {
            var isUpright = Orientation is ScreenOrientation.Portrait or ScreenOrientation.PortraitUpsideDown ||
                            !(AutorotateToLandscapeLeft || AutorotateToLandscapeRight);
            return Rect.Around(Screen.Size / 2, Screen.Size with { X = isUpright ? Screen.Height * UprightShape : Screen.Width });
        }
    }

    public int Width => (int)View.Width;

    public int Height => (int)View.Height;
}
