using Kivo.Analytics;
using Zerin.Engine;
using Zerin.State;

namespace App.Feedback.Scripts;

/// <summary>Asks parents what they think, and shows them the way to the help centre.</summary>
public sealed class FeedbackHelpCenterPopupController : PromptController
{
    private readonly FeedbackService _feedbackService = GlobalContext.Need<FeedbackService>();
    private readonly FeedbackAnalytics _feedbackAnalytics = new(GlobalContext.Need<AnalyticService>());

    public required Button HelpCenterButton { get; init; }
    public required MessageForm Form { get; init; }

    protected override void ActivateUI()
    {
        Form.Activate();
        On(OpenHelpCenter, HelpCenterButton);
        On(SubmitFeedback, Form.Submit.Button);
        OnDismiss(CancelFeedback);
        _feedbackAnalytics.LogFeedbackHelpCenterPopupOpen();
    }

    private async Task OpenHelpCenter()
    {
        if (await ParentGate.Ask())
        {
            _feedbackService.SetSnoozed();
            HelpCenter.Open();
            await Finish();
        }
    }

    private Task SubmitFeedback()
    {
        _feedbackService.SetDone();
        _feedbackAnalytics.LogFeedbackMessage(Form.Message);
        return HandOn(FeedbackUtility.ShowConfirmation);
    }

    private Task CancelFeedback()
    {
        _feedbackService.SetSnoozed();
        return Finish();
    }
}
