/*
 * Reports the opening of the rating popup and the face that was chosen; both faces go through
 * LogButton, so their events differ only in name and text.
 */
using Kivo.Analytics;

namespace App.RateThisApp.Scripts;

public sealed class RateAppAnalytics(AnalyticService analyticService)
{
    public void LogRateAppPopupOpen() => analyticService.LogPopupOpen("rate_my_app");

    public void LogRateButtonInteracted() => LogButton("rate_app_smile", "Smile");

    public void LogFeedbackButtonInteracted() => LogButton("rate_app_sad", "Sad");

    private void LogButton(string name, string text) =>
        analyticService.LogElementInteracted("button", "", name, text, "rate_app:rate_popup", "Rate App");
}
