using App.CoreServices.Webview;
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.TCPopup.Scripts;

/// <summary>What a parent reads and accepts.</summary>
public sealed class PolicyController : Component
{
    public event Action? OnTermsAndConditions;
    public event Action? OnPrivacyPolicy;
    public event Action? OnCustomerCare;
    public event Action? OnAccept;

    public required Button TermsAndConditions { get; init; }
    public required Button PrivacyPolicy { get; init; }
    public required Button CustomerCare { get; init; }
    public required Button Accept { get; init; }

    /// <summary>The pages stand beside each other on the server that also helps parents.</summary>
    private static Uri CustomerCareUrl => new(GlobalContext.Need<ApiUrl>().External.CustomerSupportUrl);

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

    private static void Open(Action? tell, string page)
    {
        tell?.Invoke();
        SendToWebPage(new Uri(CustomerCareUrl, page).AbsoluteUri);
    }
}
