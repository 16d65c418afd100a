using App.Account.Prompts;
using App.CoreServices.Webview;
using Zerin.Engine;

namespace App.Feedback.Scripts;

/// <summary>Shows parents the way to the help centre.</summary>
public sealed class HelpCenterPopupController : PromptController
{
    /// <summary>Address of the page that helps parents.</summary>
    public required string CustomerCarePage { get; init; }

    public required Button HelpCenterButton { get; init; }

    protected override void ActivateUI()
    {
        On(OpenHelpCenter, HelpCenterButton);
        OnDismiss(Finish);
    }

    private async Task OpenHelpCenter()
    {
        if (await ParentGate.Ask())
        {
            WebviewService.CreateSafeBrowsingInstance(CustomerCarePage);
            await Finish();
        }
    }
}
