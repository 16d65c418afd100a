using Kivo.Analytics;

namespace App.TCPopup.Scripts;

/// <summary>Reports what parents do on the page of the terms.</summary>
public sealed class TCPopupAnalytic(AnalyticService analyticService)
{
    private const string ElementIdPrefix = "tc_";
    private const string ElementNamePrefix = "tc_popup_";
    private const string PathId = "T&CPopup";
    private const string PathName = "TCPopup";
    private const string DefaultInteractType = "button";

    public void LogAcceptancePageShown() =>
        analyticService.LogAreaChanged(PathId, PathName, "AcceptancePopup", "AcceptancePage", "insideScene");

    public void LogTermsAndConditionButtonClicked() => LogButton("tandc", "terms_and_conditions", "Terms And Conditions");

    public void LogPrivacyPolicyButtonClicked() => LogButton("pp", "privacy_policy", "Privacy Policy");

    public void LogCustomerCareButtonClicked() => LogButton("cc", "customer_care", "Customer Care");

    public void LogAcceptanceButtonClicked() => LogButton("accept", "accept", "Accept");

    private void LogButton(string id, string name, string text) => analyticService.LogElementInteracted(
        DefaultInteractType, ElementIdPrefix + id, ElementNamePrefix + name, text, $"{PathId}:acceptance_popup", $"{PathName} AcceptancePage");
}
