using App.AccountActionItems.Scripts;
using App.Core.Utilities;
using App.Loading;
using App.UI.Audio;
using App.UI.Buttons;
using App.UI.ParentGate;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.TCPopup.Scripts;

/// <summary>Fetches a grown-up, asks for proof, and lets them read and accept the terms. Only accepting leads on.</summary>
public sealed class TCPopupController : Component
{
    private const string GetParentAudio = "voice_terms";

    private readonly FlowGuard _closing = new();
    private readonly ParentGateOpener _parentGate = new();

    /// <summary>A grown-up is there.</summary>
    public event Action? OnParentGatePassed;

    public required Navigator Navigator { get; init; }
    public required ILoadingScreen LoadingScreen { get; init; }
    public required TCPopupApi Api { get; init; }
    public required TCPopupAnalytic Analytic { get; init; }
    public required GetParentView GetParentView { get; init; }
    public required PolicyController PolicyController { get; init; }

    protected override void OnCreate() => PolicyController.Node.Active = false;

    protected override void OnStart()
    {
        OnParentGatePassed += Analytic.LogAcceptancePageShown;
        GetParentView.OnContinueButtonClicked += () => Loop.Forget(DisplayParentGate());
        PolicyController.OnTermsAndConditions += Analytic.LogTermsAndConditionButtonClicked;
        PolicyController.OnPrivacyPolicy += Analytic.LogPrivacyPolicyButtonClicked;
        PolicyController.OnCustomerCare += Analytic.LogCustomerCareButtonClicked;
        PolicyController.OnAccept += () => Loop.Forget(_closing.Run(AcceptAndClose));
        Loop.Forget(Open(Token));
    }

    protected override void OnDestroy() => _parentGate.Release();

    private async Task Open(CancellationToken ct)
    {
        await SmartOrientation.WaitForOrientation(ScreenOrientation.Portrait).WaitAsync(ct);
        await LoadingScreen.HideFull().WaitAsync(ct);
        await Narrator.Say(GetParentAudio, ct);
    }

    private async Task DisplayParentGate()
    {
        if (await _parentGate.Ask())
        {
            OnParentGatePassed?.Invoke();
            GetParentView.Node.Active = false;
            PolicyController.Node.Active = true;
        }
    }

    private async Task AcceptAndClose()
    {
        var model = new TCPopupModel((ActionItemsNavArgs)Navigator.TopItem.Args!); // The route is opened with them.
        Api.UpdateAccountAcceptTAndC();
        Analytic.LogAcceptanceButtonClicked();

        // The cover stays: the next screen takes it away.
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        await SmartOrientation.WaitForOrientation(ScreenOrientation.LandscapeLeft).WaitAsync(Token);
        Navigator.Pop();
        model.MarkCurrentPageAsShown();
    }
}
