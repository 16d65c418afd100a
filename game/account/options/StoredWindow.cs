using App.OptionsMenu.Scripts;
using Zerin.Engine;

namespace App.Account.Options;

/// <summary>Brings back the window and the pictures a second that were chosen, before the first picture is shown.</summary>
public sealed class StoredWindow : Component
{
    protected override void OnCreate()
    {
        ImageQualityPanelController.EnsureCorrectFrameRate();
        if (Platform.Current.IsDesktop)
        {
            ResolutionPanelController.EnsureCorrectResolution();
        }
    }
}
