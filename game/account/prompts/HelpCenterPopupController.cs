using Zerin.Engine;

namespace App.Feedback.Scripts;

/// <summary>Shows parents the way to the help centre.</summary>
public sealed class HelpCenterPopupController : PromptController
{
    public required Button HelpCenterButton { get; init; }
    public required Button DismissButton { get; init; }

    protected override void ActivateUI()
    {
        On(OpenHelpCenter, HelpCenterButton);
        On(Finish, DismissButton, Popup.Background);
    }

    private async Task OpenHelpCenter()
    {
        if (await ParentGate.Ask())
        {
            HelpCenter.Open();
            await Finish();
        }
    }
}
