using App.AccountActionItems.Scripts;
using App.Audio;
using App.Loading;
using App.ParentGate;
using App.UI.Scripts;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.TCPopup.Scripts;

/// <summary>Fetches a grown-up, asks for proof, and lets them read and accept the terms. Only accepting leads on.</summary>
public sealed class TCPopupController : Component
{
    private const string GetParentAudio = "voice_terms";

    private readonly FlowGuard _closing = new();
    private readonly ParentGateOpener _parentGate = new();
    private readonly Context _context = GlobalContext.Context;

    /// <summary>A grown-up is there.</summary>
    public event Action? OnParentGatePassed;

    public required GetParentView GetParentView { get; init; }
    public required PolicyController PolicyController { get; init; }

    private ILoadingScreen LoadingScreen => _context.Need<ILoadingScreen>();

    protected override void OnCreate() => PolicyController.Node.Active = false;

    protected override void OnStart()
    {
        var analytic = new TCPopupAnalytic();
        OnParentGatePassed += analytic.LogAcceptancePageShown;
        GetParentView.OnContinueButtonClicked += () => Loop.Forget(DisplayParentGate());
        PolicyController.OnTermsAndConditions += analytic.LogTermsAndConditionButtonClicked;
        PolicyController.OnPrivacyPolicy += analytic.LogPrivacyPolicyButtonClicked;
        PolicyController.OnCustomerCare += analytic.LogCustomerCareButtonClicked;
        PolicyController.OnAccept += () => Loop.Forget(_closing.Run(() => AcceptAndClose(analytic)));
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

    private async Task AcceptAndClose(TCPopupAnalytic analytic)
    {
        var model = new TCPopupModel((ActionItemsNavArgs)_context.Need<Navigator>().TopItem.Args!); // The route is opened with them.
        new TCPopupApi().UpdateAccountAcceptTAndC();
        analytic.LogAcceptanceButtonClicked();

        // The cover stays: the next screen takes it away.
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        await SmartOrientation.WaitForOrientation(ScreenOrientation.LandscapeLeft);
        _context.Need<Navigator>().Pop();
        model.MarkCurrentPageAsShown();
    }
}
