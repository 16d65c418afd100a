/*
 * Reports the opening of the combined feedback popup and the full text of a message to the
 * analytics service.
 */
using Kivo.Analytics;

namespace App.Feedback.Scripts;

public sealed class FeedbackAnalytics(AnalyticService analyticService)
{
    public void LogFeedbackHelpCenterPopupOpen() => analyticService.LogPopupOpen("feedback_help_center");

    public void LogFeedbackMessage(string message) => analyticService.LogFeedbackMessage(message);
}
