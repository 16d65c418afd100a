using App.CoreServices.Identity;
using App.Login.Scripts;
using Kivo.Api;
using Zerin.Engine;

namespace App.CoreServices.DeepLinks;

/// <summary>
/// Takes the links that open the game. The login screen gets them at once; without it a link waits, and the game starts
/// again to make room for the login. Lives as long as the program: its link has to outlive that restart.
/// </summary>
public sealed class DeepLinkService : IDisposable
{
    private DeepLink? _pendingDeepLink;

    public DeepLinkService() => Zerin.Engine.DeepLinks.Received += Receive;

    /// <summary>The link's address, its query as it came, and the query's values.</summary>
    public event Action<string, string, IReadOnlyDictionary<string, string>>? DeeplinkReceived;

    public bool HasPendingLink => _pendingDeepLink is not null;

    /// <summary>Knows which links bring a session. Each start sets its own.</summary>
    public IApi? Api { get; set; }

    /// <summary>Knows the family's session. Set with <see cref="Api"/>.</summary>
    public AuthenticationService? Authentication { get; set; }

    /// <summary>Whether the start is past the point at which it looks for a link itself.</summary>
    public bool HasBooted { get; set; }

    public void Dispose() => Zerin.Engine.DeepLinks.Received -= Receive;

    /// <summary>The link stays pending.</summary>
    public void HandlePendingLink(Action<string, string, IReadOnlyDictionary<string, string>>? action)
    {
        if (_pendingDeepLink is { } link)
        {
            action?.Invoke(link.Address, link.Query, link.Parameters);
        }
    }

    public void ClearPendingLink() => _pendingDeepLink = null;

    /// <summary>Never fails: a session that can't be ended at the server must not stop the next one.</summary>
    public async Task LogoutCurrentUserAndClearData()
    {
        try
        {
            await AppFlowActions.AppFlowActions.Logout(restart: false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error($"Logout attempt failed. Exception message: {e.Message}");
        }
    }

    internal void Receive(DeepLink link)
    {
        // A link from elsewhere must neither restart the game nor sign anybody out.
        if (!LoginDeepLinkHandler.IsLogin(link.Query))
        {
            return;
        }

        if (DeeplinkReceived is { } listeners)
        {
            listeners(link.Address, link.Query, link.Parameters);
            return;
        }

        if (HasBooted)
        {
            Loop.Forget(LetIn(link, Application.RunToken));
        }
        else
        {
            _pendingDeepLink = link;
        }
    }

    /// <summary>For the start, before it signs anybody out: a link that brings no other session leaves the family where it is.</summary>
    public async Task DropUnlessReal()
    {
        if (_pendingDeepLink is { } link && !await BringsSession(link))
        {
            Log.Warning("A link brought no other session; the family of this computer goes on.");
            ClearPendingLink();
        }
    }

    /// <summary>A child plays meanwhile, and only a real login may end its game.</summary>
    private async Task LetIn(DeepLink link, CancellationToken ct)
    {
        if (await BringsSession(link).WaitAsync(ct))
        {
            _pendingDeepLink = link;
            Reboot();
        }
        else
        {
            Log.Warning("A link brought no other session; the game goes on.");
        }
    }

    private async Task<bool> BringsSession(DeepLink link) =>
        Api is { } api && Authentication is { } authentication && await LoginDeepLinkHandler.BringsSession(link.Query, api, authentication);

    private static void Reboot()
    {
        try
        {
            AppFlowActions.AppFlowActions.RestartApp();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error($"Failed to reboot: {e.Message}");
            throw;
        }
    }
}
