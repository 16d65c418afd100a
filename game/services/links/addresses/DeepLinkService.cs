/*
 * Passes link addresses from DeepLinkPlugin on to the subscribers of OnDeepLinkReceived; Init
 * subscribes first, replays a non-empty last address, and registers for later ones.
 */
namespace Zerin.Dabri.DeepLink;

public sealed class DeepLinkService : IDeepLinkService
{
    public event Action<string>? OnDeepLinkReceived;

    public void Init(Action<string> callback)
    {
        OnDeepLinkReceived += callback;
        if (DeepLinkPlugin.LastURL is { Length: > 0 } last)
        {
            OnReceivedDeeplinkURL(last);
        }

        DeepLinkPlugin.RegisterCallback(OnReceivedDeeplinkURL);
    }

    private void OnReceivedDeeplinkURL(string url) => OnDeepLinkReceived?.Invoke(url);
}
