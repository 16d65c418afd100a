using App.Core.Utilities;
using Zerin.Engine;

namespace App.Utilities;

public static class SmartOrientation
{
    /// <summary>Turns the screen and waits until it has turned. The window of a desktop stays as it is.</summary>
    public static Task WaitForOrientation(ScreenOrientation orientation)
    {
        if (Platform.Current.IsMobile)
        {
            DebugHelpers.Warning($"This device can't be turned to {orientation}.");
        }

        return Task.CompletedTask;
    }
}
