using App.Core.Utilities;
using App.UI.Pages;
using App.Utilities;
using Newtonsoft.Json;
using Zerin.Engine;

namespace App.CoreServices.Webview;

/// <summary>
/// Shows web pages in a card above the scene and does what they ask for. The page that opens one makes a service of its
/// own, and the newest service owns the card. Links for grown-ups raise <see cref="DisplayParentGate"/>: the owner answers
/// with <see cref="ParentGateSucceed"/> or <see cref="ShowCurrentWebview"/>.
/// </summary>
public sealed class WebviewService
{
    private static readonly string[] Schemes = ["webview", "session", "location", "event"];

    private readonly WebviewServiceArgs _args;
    private readonly List<IWebviewMessageHandler> _messageHandlers = [];
    private string _tempUrl = "";
    private bool _launchExternal;
    private bool _showsNextPage;

    public WebviewService(WebviewServiceArgs? args = null)
    {
        _args = args ?? WebviewServiceArgs.Default;
        var card = WebCardTemplate.Make(_args);
        card.MessageSchemes = Schemes;
        card.Message += message => OnMessageReceived(new PageMessage(message));
        card.PageFinished += OnPageFinished;
        card.Closed += Close;
        Card = card;
    }

    /// <summary>A page signed somebody in: internal token, token, token of a partner.</summary>
    public event Action<string, string, string>? TokenReceived;

    /// <summary>A link asked for the parent gate. The page is hidden meanwhile.</summary>
    public event Action? DisplayParentGate;

    /// <summary>Told for every load, also for one that failed.</summary>
    public event Action<bool>? OnPageLoadFinish;

    /// <summary>A page sent a message of the scheme "webview".</summary>
    public event Action<Uri>? WebviewMessageReceived;

    public event Action? Closed;

    /// <summary>A page was closed, whoever opened it: the family may have changed on it.</summary>
    public static event Action? CameBack
    {
        add => Game.Current.Single<Slot>().CameBack += value;
        remove => Game.Current.Single<Slot>().CameBack -= value;
    }

    private static WebCard? Card
    {
        get => Game.Current.Single<Slot>().Card is { IsAlive: true } card ? card : null;
        set => Game.Current.Single<Slot>().Card = value;
    }

    /// <summary>
    /// Opens an address where no messages are needed: in the system's browser, or here when there is none. Tells when it
    /// was closed, as far as the game can know.
    /// </summary>
    public static void CreateSafeBrowsingInstance(string url, Action? onFinished = null) => Loop.Forget(OpenSafely(url, onFinished));

    private static async Task OpenSafely(string url, Action? onFinished)
    {
        if (await Application.OpenUrl(url).WaitAsync(Application.RunToken))
        {
            onFinished?.Invoke();
            return;
        }

        var service = new WebviewService(new WebviewServiceArgs { ShowToolbar = true });
        service.Closed += onFinished;
        await service.LoadRoute(new WebViewFeatureRequest(url, IsParentGateProtected: false), appendDefaultUrlParameters: false, redirectPath: "");
    }

    /// <param name="appendDefaultUrlParameters">Tells the page about the app. Its address must have no query then.</param>
    /// <param name="redirectPath">Follows the parameters as it is.</param>
    public async Task LoadRoute(WebViewFeatureRequest featureRequest, bool appendDefaultUrlParameters, string redirectPath)
    {
        await SmartOrientation.WaitForOrientation(ScreenOrientation.Portrait);
        await Loop.Delay(100, Application.RunToken);
        DebugHelpers.Log($"Loading: {featureRequest.Path.Split('?')[0]}");
        Card?.Load(appendDefaultUrlParameters ? $"{featureRequest.Path}{AppParameters.Query}{redirectPath}" : featureRequest.Path);
        ShowCurrentWebview();
    }

    public void ShowCurrentWebview() => Card?.Show();

    public void Hide() => Card?.Hide();

    public bool WebViewDestroyed() => Card is null;

    /// <summary>Opens the link that the gate was asked for.</summary>
    public void ParentGateSucceed()
    {
        if (_launchExternal)
        {
            ParentGateSucceedLoadExternal();
            return;
        }

        _showsNextPage = true;
        Card?.Load(_tempUrl);
    }

    public void ParentGateSucceedLoadExternal()
    {
        ShowCurrentWebview();
        Loop.Forget(OpenOutside(_tempUrl));
    }

    /// <summary>The toolbar has one place only.</summary>
    public void SetShowToolBar(bool show, bool animated = false, bool onTop = true, bool adjustInset = true)
    {
        if (Card is { } card)
        {
            card.ShowsToolbar = show;
        }
    }

    public void CloseFromEngine()
    {
        DebugHelpers.Log("Close from Engine");
        Close();
    }

    public void RegisterWebviewMessageHandler(IWebviewMessageHandler handler)
    {
        if (_messageHandlers.Contains(handler))
        {
            return;
        }

        _messageHandlers.Add(handler);
        if (Card is { } card)
        {
            card.MessageSchemes = [.. card.MessageSchemes.Union([handler.GetScheme()])];
        }
    }

    public void UnregisterWebviewMessageHandler(IWebviewMessageHandler handler) => _messageHandlers.Remove(handler);

    /// <summary>Does as if the page had sent the message.</summary>
    public void SimulateAppCall(PageMessage message) => OnMessageReceived(message);

    /// <summary>Answers a page. The card runs no scripts, so the answer only shows in the log.</summary>
    public void PostMessage<T>(WebViewMessage<T> message) =>
        DebugHelpers.Log($"PostMessage: window.postMessage({JsonConvert.SerializeObject(message)}, window.location.href)");

    private void OnMessageReceived(PageMessage message)
    {
        // What a page says about a session is secret.
        DebugHelpers.Log($"WebViewMessage: {(message.Scheme == "session" ? $"session://{message.Path}" : message.RawMessage)}");
        foreach (var handler in _messageHandlers.ToArray())
        {
            if (handler.GetScheme() == message.Scheme && handler.GetPath() == message.Path)
            {
                handler.HandleMessage(new Uri(message.RawMessage));
            }
        }

        switch (message.Scheme, message.Path)
        {
            case ("location", "navigate"):
                Navigate(message.Args);
                break;
            case ("location", "back"):
                GoBack();
                break;
            case ("location", "forward"):
                GoForward();
                break;
            case ("location", _):
                DebugHelpers.Warning($"Message: {message.Path} not recognized.");
                break;
            case ("session", "login"):
                LogIn(message.Args);
                break;
            case ("webview", _):
                WebviewMessageReceived?.Invoke(new Uri(message.RawMessage));
                if (message.Path == "close")
                {
                    Close();
                }

                break;
            case ("session" or "event" or "application" or "action", _):
                break;
            default:
                DebugHelpers.Warning($"Unhandled message of scheme: {message.Scheme}, and path: {message.Path}");
                break;
        }
    }

    private void Navigate(Dictionary<string, string> args)
    {
        if (!args.TryGetValue("href", out var link) || !args.TryGetValue("schema", out var scheme))
        {
            return;
        }

        var address = $"{scheme}://{link}";
        var opensInBrowser = args.GetValueOrDefault("openInBrowser") == "true";
        if (args.GetValueOrDefault("showParentGate") == "true")
        {
            (_tempUrl, _launchExternal) = (address, opensInBrowser);
            Hide();
            DisplayParentGate?.Invoke();
        }
        else if (opensInBrowser)
        {
            Loop.Forget(OpenOutside(address));
        }
        else
        {
            Card?.Load(address);
        }
    }

    /// <summary>Where no browser opens, the page comes into the card that asked for it.</summary>
    private async Task OpenOutside(string address)
    {
        if (!await Application.OpenUrl(address).WaitAsync(Application.RunToken))
        {
            _showsNextPage = true;
            Card?.Load(address);
        }
    }

    private static void GoBack()
    {
        if (Card is { CanGoBack: true } card)
        {
            card.GoBack();
            return;
        }

        DebugHelpers.Warning("Attempted to go back on Webview when the browser history is blank.");
    }

    private static void GoForward()
    {
        if (Card is { CanGoForward: true } card)
        {
            card.GoForward();
            return;
        }

        DebugHelpers.Warning("Attempted to go forward on Webview when the browser history can't go forward.");
    }

    private void LogIn(Dictionary<string, string> args)
    {
        var internalToken = args.GetValueOrDefault("internal_token", "");
        var token = args.GetValueOrDefault("token", "");
        var externalToken = string.IsNullOrEmpty(_args.ExternalAuthToken) ? "" : args.GetValueOrDefault(_args.ExternalAuthToken, "");
        if (internalToken.Length + token.Length + externalToken.Length > 0)
        {
            TokenReceived?.Invoke(internalToken, token, externalToken);
            Close();
        }
    }

    private void OnPageFinished(bool success)
    {
        if (_showsNextPage)
        {
            _showsNextPage = false;
            ShowCurrentWebview();
        }

        OnPageLoadFinish?.Invoke(success);
    }

    private void Close()
    {
        if (Card is not { } card)
        {
            return;
        }

        Card = null;
        Closed?.Invoke();
        Game.Current.Single<Slot>().TellOfReturn();
        card.Node.Destroy();
    }

    private sealed class Slot
    {
        public event Action? CameBack;

        public WebCard? Card { get; set; }

        public void TellOfReturn() => CameBack?.Invoke();
    }
}
