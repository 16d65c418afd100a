/*
 * Runs the combined popup, where each way out settles the schedule before the popup closes:
 * sending marks it done, while the help centre and dismissal snooze it. The message goes out
 * through analytics, not through FeedbackApi.
 */
using App.Account.Prompts;
using App.CoreServices.Webview;
using Zerin.Engine;

namespace App.Feedback.Scripts;

/// <summary>Asks parents what they think, and shows them the way to the help centre.</summary>
public sealed class FeedbackHelpCenterPopupController : PromptController
{
    public required FeedbackService Schedule { get; init; }
    public required FeedbackAnalytics Analytics { get; init; }

    /// <summary>Address of the page that helps parents.</summary>
    public required string CustomerCarePage { get; init; }

    public required Button HelpCenterButton { get; init; }
    public required MessageForm Form { get; init; }

    protected override void ActivateUI()
    {
        Form.Activate();
        On(OpenHelpCenter, HelpCenterButton);
        On(SubmitFeedback, Form.Submit.Button);
        OnDismiss(CancelFeedback);
        Analytics.LogFeedbackHelpCenterPopupOpen();
    }

    private async Task OpenHelpCenter()
    {
        // Without a yes from the gate the popup stays open and the schedule untouched, so the
        // parent can still answer.
        if (await ParentGate.Ask())
        {
            Schedule.SetSnoozed();
            WebviewService.CreateSafeBrowsingInstance(CustomerCarePage);
            await Finish();
        }
    }

    private Task SubmitFeedback()
    {
        Schedule.SetDone();
        Analytics.LogFeedbackMessage(Form.Message);
        // The confirmation takes over the completion callback, so whoever waits is told when that
        // popup closes.
        return HandOn(FeedbackUtility.ShowConfirmation);
    }

    private Task CancelFeedback()
    {
        Schedule.SetSnoozed();
        return Finish();
    }
}
