using App.Feedback.Scripts;

namespace App.RateThisApp.Scripts;

public static class RateThisAppUtility
{
    public const string RateThisAppPopupKey = "rate_this_app_popup";

    /// <summary>Ends when the question is shown. Null when it can't be loaded; <paramref name="onComplete"/> is called then too.</summary>
    public static async Task<RateThisAppPopupController?> ShowRateThisApp(Action? onComplete) =>
        (RateThisAppPopupController?)await FeedbackUtility.LoadPopup(RateThisAppPopupKey, onComplete);
}
