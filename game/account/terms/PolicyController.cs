using App.CoreServices.Webview;
using Zerin.Engine;

namespace App.TCPopup.Scripts;

/// <summary>What a parent reads and accepts.</summary>
public sealed class PolicyController : Component
{
    public event Action? OnTermsAndConditions;
    public event Action? OnPrivacyPolicy;
    public event Action? OnCustomerCare;
    public event Action? OnAccept;

    /// <summary>Address of the page that helps parents. The others stand beside it.</summary>
    public required string CustomerCarePage { get; init; }

    public required Button TermsAndConditions { get; init; }
    public required Button PrivacyPolicy { get; init; }
    public required Button CustomerCare { get; init; }
    public required Button Accept { get; init; }

    public static void SendToWebPage(string url) => WebviewService.CreateSafeBrowsingInstance(url);

    protected override void OnEnable()
    {
        TermsAndConditions.Clicked += () => Open(OnTermsAndConditions, "terms");
        PrivacyPolicy.Clicked += () => Open(OnPrivacyPolicy, "privacy");
        CustomerCare.Clicked += () => Open(OnCustomerCare, "");
        Accept.Clicked += () => OnAccept?.Invoke();
    }

    protected override void OnDisable()
    {
        TermsAndConditions.RemoveAllListeners();
        PrivacyPolicy.RemoveAllListeners();
        CustomerCare.RemoveAllListeners();
        Accept.RemoveAllListeners();
    }

    private void Open(Action? tell, string page)
    {
        tell?.Invoke();
        SendToWebPage(new Uri(new Uri(CustomerCarePage), page).AbsoluteUri);
    }
}
