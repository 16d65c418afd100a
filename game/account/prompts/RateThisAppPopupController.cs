/*
 * Connects the buttons half a second after activation, then carries out one of three answers: the
 * happy face asks for a store review, the sad one hands over to another popup, and dismissal
 * snoozes the question. Each answer updates the schedule first, so it counts even if a later step
 * is cancelled.
 */
using App.Account.Prompts;
using App.CoreServices.Webview;
using App.Feedback.Scripts;
using BuildVariant.Scripts;
using R3;
using Zerin.Engine;

namespace App.RateThisApp.Scripts;

/// <summary>Asks parents how they like the game. Who is happy may say so in the store, who is not may say it to us.</summary>
public sealed class RateThisAppPopupController : PromptController
{
    private const int InteractionDelayInMilliseconds = 500;

    public required RateAppService Schedule { get; init; }
    public required RateAppAnalytics Analytics { get; init; }
    public required Button RateButton { get; init; }
    public required Button FeedbackButton { get; init; }

    /// <summary>
    /// Not awaited, so ShowPopup goes on to make the popup visible while the delay runs.
    /// </summary>
    protected override void ActivateUI() => Loop.Forget(ActivateUI(Token));

    // A child who taps on while it appears has not answered.
    private async Task ActivateUI(CancellationToken ct)
    {
        await Loop.Delay(InteractionDelayInMilliseconds, ct);
        On(LaunchRate, RateButton);
        On(LaunchFeedback, FeedbackButton);
        OnDismiss(Snooze);
        Analytics.LogRateAppPopupOpen();
    }

    private async Task LaunchRate()
    {
        Schedule.SetDone();
        Analytics.LogRateButtonInteracted();
        // Checked from left to right: the gate is asked only when the review request failed and a
        // store page is configured.
        if (!await RequestStoreReview() && BuildVariantSystem.Config.PlayStorePath is { Length: > 0 } page && await ParentGate.Ask())
        {
            WebviewService.CreateSafeBrowsingInstance(page);
        }

        await Finish();
    }

    private Task LaunchFeedback()
    {
        Schedule.SetDone();
        Analytics.LogFeedbackButtonInteracted();
        return HandOn(BuildVariantSystem.Config.ExternalRateAppFeedback ? FeedbackUtility.ShowHelpCenter : FeedbackUtility.ShowFeedback);
    }

    private Task Snooze()
    {
        Schedule.SetSnoozed();
        return Finish();
    }

    /// <summary>
    /// Only an InvalidOperationException becomes false; a cancellation passes through and ends
    /// LaunchRate before the page or Finish.
    /// </summary>
    private async Task<bool> RequestStoreReview()
    {
        try
        {
            await Schedule.RequestStoreReview().WaitAsync(Token);
            return true;
        }
        catch (InvalidOperationException e)
        {
            Log.Info($"{e.Message}; the page of the store takes its place.");
            return false;
        }
    }
}
