using App.CoreServices.Webview;
using App.Loading;
using App.ParentGate;
using App.Utilities;
using BuildVariant.Scripts;
using Zerin.Engine;
using Zerin.State;

namespace App.GenericError.Scripts;

/// <summary>Shows the page that the server has for failures which nobody foresaw. Its links decide where it goes on.</summary>
public sealed class GenericErrorController : Component
{
    private readonly ParentGateOpener _parentGate = new();
    private WebviewService? _webviewService;

    protected override void OnCreate()
    {
        _webviewService = new WebviewService(new WebviewServiceArgs
        {
            FontSize = 1,
            FontColor = BuildVariantSystem.WebviewTextColor,
            BarColor = BuildVariantSystem.WebviewBarColor,
        });
        GlobalContext.Context.Bind<WebviewService>(_webviewService);
        _webviewService.OnPageLoadFinish += HideLoadingScreen;
        _webviewService.DisplayParentGate += DisplayParentGate;
        DisplayWebview(_webviewService);
    }

    protected override void OnDestroy()
    {
        _parentGate.Release();
        if (_webviewService is null)
        {
            return;
        }

        // A restart has cleared the context already.
        if (GlobalContext.Context.Find<WebviewService>() == _webviewService)
        {
            GlobalContext.Context.ReleaseBinding<WebviewService>();
        }

        _webviewService.OnPageLoadFinish -= HideLoadingScreen;
        _webviewService.DisplayParentGate -= DisplayParentGate;
    }

    private static void DisplayWebview(WebviewService service)
    {
        var address = GlobalContext.Context.GetBinding<ApiUrl>().Value.External.ErrorPageUrl;
        Loop.Forget(service.LoadRoute(new WebViewFeatureRequest(address, false), appendDefaultUrlParameters: true, redirectPath: ""));
        service.SetShowToolBar(false, false, false, false);
    }

    private static void HideLoadingScreen(bool success) =>
        Loop.Forget(GlobalContext.Context.GetBinding<ILoadingScreen>().Value.HideFull());

    private void DisplayParentGate() => Loop.Forget(AskForParent());

    private async Task AskForParent()
    {
        if (await _parentGate.Ask())
        {
            _webviewService?.ParentGateSucceed();
        }
        else
        {
            _webviewService?.ShowCurrentWebview();
        }
    }
}
