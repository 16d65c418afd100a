/*
 * Opens a server page in a WebviewService for as long as the component lives. OnCreate reads Look
 * and Address, so a subclass must have both ready by then. From there the service's events drive
 * everything: a finished load hides the loading screen, a guarded link asks the parent gate, and
 * closing restarts the app.
 */
using App.CoreServices.Webview;
using App.Loading;
using App.UI.ParentGate;
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.UI.Pages;

/// <summary>
/// A screen that is nothing but a page of the server. Its links decide where it goes on; some ask for a grown-up first.
/// A page that closes itself starts the game again.
/// </summary>
public abstract class ServerPage : Component
{
    private readonly ParentGateOpener _parentGate = new();
    private WebviewService? _webviewService;

    /// <summary>A grown-up follows the link.</summary>
    protected event Action? OnParentGatePassed;

    public required ApiUrl.ExternalUrls Addresses { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    protected abstract string Address { get; }

    protected abstract WebviewServiceArgs Look { get; }

    protected override void OnCreate()
    {
        _webviewService = new WebviewService(Look);
        GlobalContext.Context.Bind<WebviewService>(_webviewService);
        _webviewService.OnPageLoadFinish += HideLoadingScreen;
        _webviewService.DisplayParentGate += DisplayParentGate;
        _webviewService.Closed += AppFlowActions.AppFlowActions.RestartApp;
        // The app's parameters are appended starting with "?", so Address must not have a query of
        // its own.
        Loop.Forget(_webviewService.LoadRoute(new WebViewFeatureRequest(Address, false), appendDefaultUrlParameters: true, redirectPath: ""));
        // Overrides the ShowToolbar that Look asked for; the service ignores the other three
        // arguments.
        _webviewService.SetShowToolBar(false, false, false, false);
    }

    protected override void OnDestroy()
    {
        _parentGate.Release();
        if (_webviewService is null)
        {
            return;
        }

        GlobalContext.Context.ReleaseBinding<WebviewService>(_webviewService);
        _webviewService.OnPageLoadFinish -= HideLoadingScreen;
        _webviewService.DisplayParentGate -= DisplayParentGate;
        _webviewService.Closed -= AppFlowActions.AppFlowActions.RestartApp;
    }

    /// <summary>
    /// A failed load hides it too, so that the card can show its failure message.
    /// </summary>
    private void HideLoadingScreen(bool success) => Loop.Forget(LoadingScreen.HideFull());

    private void DisplayParentGate() => Loop.Forget(AskForParent());

    private async Task AskForParent() => CheckAnswer(await _parentGate.Ask());

    private void CheckAnswer(bool isCorrect)
    {
        if (isCorrect)
        {
            // Subclasses hear of the answer before the service opens the link.
            OnParentGatePassed?.Invoke();
            _webviewService?.ParentGateSucceed();
        }
        else
        {
            // The service hid the page before it asked, so a wrong answer has to bring it back.
            _webviewService?.ShowCurrentWebview();
        }
    }
}
