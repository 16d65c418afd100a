using AdjustWrapper;
using App.Account.Login;
using App.CoreServices.DeepLinks;
using App.CoreServices.Identity;
using App.CoreServices.Webview;
using App.Loading;
using App.LoginRouting;
using App.UI.ParentGate;
using BuildVariant.Scripts;
using Kivo.Api;
using ThirdParty.Adjust;
using Zerin.Engine;
using Zerin.State;

namespace App.Login.Scripts;

/// <summary>
/// Signs a parent in through the web: in the system's browser on a desktop, inside the game on phones and tablets, and
/// wherever the browser could not bring the parent back. The page answers with a message, or with a link that opens the game.
/// </summary>
public sealed class LoginFlowHandler : Component
{
    private readonly ParentGateOpener _parentGate = new();
    private readonly LoginDeepLinkHandler _links = new();
    private WebviewService? _webviewService;
    private AdjustMessageHandler? _adjustMessageHandler;

    public required IApi Api { get; init; }

    public required DeepLinkService DeepLinks { get; init; }

    public required AuthenticationService Authentication { get; init; }

    public required LoginRoutingService Routing { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    /// <summary>Null in builds that don't ask where families come from.</summary>
    public required AdjustService? Attribution { get; init; }

    /// <summary>Opens the page again, when the parent has closed it.</summary>
    public required Button OpenAgain { get; init; }

    private string LoginPage => Api.GetResourceUrl($"login_mobile_{BuildVariantSystem.FullVariant}");

    protected override void OnCreate()
    {
        SetupWebviewService();
        _links.NavigationPayloadReceived += OpenPageOfLink;
        _links.TokenPayloadReceived += LogInWithLink;
        OpenAgain.Clicked += OpenLoginPage;
    }

    protected override void OnStart()
    {
        Loop.Forget(LoadingScreen.HideFull());
        var isLogin = false;
        DeepLinks.HandlePendingLink((url, query, values) => isLogin = _links.HandleLoginDeepLink(url, query, values));
        DeepLinks.DeeplinkReceived += TakeLink;
        if (!isLogin)
        {
            BeginAnew();
        }
    }

    protected override void OnDestroy()
    {
        DeepLinks.DeeplinkReceived -= TakeLink;
        Display.ComeBack();
        _parentGate.Release();
        TeardownWebviewService();
    }

    private void SetupWebviewService()
    {
        _webviewService = new WebviewService(new WebviewServiceArgs
        {
            FontSize = 1,
            FontColor = BuildVariantSystem.WebviewTextColor,
            BarColor = BuildVariantSystem.WebviewBarColor,
            ShowToolbar = BuildVariantSystem.ShowWebviewToolbar,
            ExternalAuthToken = BuildVariantSystem.Config.ExternalAuthTokenKey,
        });
        GlobalContext.Context.Bind<WebviewService>(_webviewService);
        _webviewService.TokenReceived += CompleteLogin;
        _webviewService.DisplayParentGate += DisplayParentGate;
        _adjustMessageHandler = new AdjustMessageHandler(_webviewService, Attribution);
        _webviewService.RegisterWebviewMessageHandler(_adjustMessageHandler);
    }

    private void TeardownWebviewService()
    {
        if (_webviewService is null)
        {
            return;
        }

        _webviewService.TokenReceived -= CompleteLogin;
        _webviewService.DisplayParentGate -= DisplayParentGate;
        if (_adjustMessageHandler is not null)
        {
            _webviewService.UnregisterWebviewMessageHandler(_adjustMessageHandler);
        }

        GlobalContext.Context.ReleaseBinding<WebviewService>(_webviewService);
    }

    private void TakeLink(string url, string query, IReadOnlyDictionary<string, string> values) =>
        _links.HandleLoginDeepLink(url, query, values);

    /// <summary>A link that led nowhere must not wait for the next login as well.</summary>
    private void BeginAnew()
    {
        DeepLinks.ClearPendingLink();
        OpenLoginPage();
    }

    private void OpenLoginPage() => Loop.Forget(
        Platform.Current.IsMobile || !Application.TakesLinks ? OpenInside(LoginPage, appendDefaultUrlParameters: true) : OpenOutside(Token));

    private async Task OpenOutside(CancellationToken ct)
    {
        var address = DesktopLogin.Address(Api);
        Log.Info($"Webview loading: {address}");
        if (!await Application.OpenUrl(address).WaitAsync(ct))
        {
            await OpenInside(LoginPage, appendDefaultUrlParameters: true);
        }
    }

    private Task OpenInside(string address, bool appendDefaultUrlParameters)
    {
        // A parent who has closed the page, or was refused after it, begins with a new one.
        if (_webviewService is null || _webviewService.WebViewDestroyed())
        {
            TeardownWebviewService();
            SetupWebviewService();
        }

        return _webviewService!.LoadRoute(new WebViewFeatureRequest(address, false), appendDefaultUrlParameters, redirectPath: ""); // Just made.
    }

    // What this page says about a session is believed, so it has to be one of the login's own server.
    private void OpenPageOfLink(NavigationLoginMessage message)
    {
        var address = LoginPage + message.sceneToLoad;
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.UserInfo.Length == 0 &&
            Uri.Compare(page, new Uri(LoginPage), UriComponents.SchemeAndServer, UriFormat.SafeUnescaped, StringComparison.OrdinalIgnoreCase) == 0)
        {
            Loop.Forget(OpenInside(address, appendDefaultUrlParameters: false));
            return;
        }

        Log.Warning("A link asked for a page that is not the login's; the login page is shown.");
        BeginAnew();
    }

    // The names are crossed: what the page calls internal is the session here.
    private void LogInWithLink(TokenLoginMessage message) => CompleteLogin(message.internal_token, message.token, message.partner_token);

    private void CompleteLogin(string sessionToken, string internalAuthToken, string externalAuthToken) =>
        Loop.Forget(ReplaceSession(sessionToken, internalAuthToken, externalAuthToken, Token));

    private async Task ReplaceSession(string sessionToken, string internalAuthToken, string externalAuthToken, CancellationToken ct)
    {
        if (Authentication.IsSignedInWith(sessionToken, internalAuthToken))
        {
            return; // The same link was opened twice, and the first one leads on.
        }

        if (Authentication.GetStoredToken().Length > 0)
        {
            // The service would go on with the family that played until now.
            await DeepLinks.LogoutCurrentUserAndClearData().WaitAsync(ct);
        }

        var (isSuccess, accountUuid) = await Authentication.AuthenticateSession(Api, internalAuthToken, sessionToken, externalAuthToken).WaitAsync(ct);
        if (isSuccess && accountUuid is not null)
        {
            Routing.RouteToInitialScreen(accountUuid);
            DeepLinks.ClearPendingLink();
        }
        else
        {
            BeginAnew();
        }
    }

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
