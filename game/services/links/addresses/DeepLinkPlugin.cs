using Zerin.Engine;

namespace Zerin.Dabri.DeepLink;

/// <summary>
/// Where the native part of a phone's build reports links, which knows nothing but their addresses. On desktops links come
/// through the engine.
/// </summary>
public static class DeepLinkPlugin
{
    /// <summary>Null before the first link.</summary>
    public static string? LastURL => Own.LastUrl;

    private static Reports Own => Game.Current.Single<Reports>();

    public static void RegisterCallback(DeepLinkCallbackCompleted callback)
    {
        if (!Own.Callbacks.Contains(callback))
        {
            Own.Callbacks.Add(callback);
        }
    }

    public static void UnregisterCallback(DeepLinkCallbackCompleted callback) => Own.Callbacks.Remove(callback);

    public static void OnRegisterDeeplinkCallbackCompleted(string url)
    {
        Own.LastUrl = url;
        foreach (var callback in Own.Callbacks.ToArray())
        {
            callback(url);
        }
    }

    private sealed class Reports
    {
        public string? LastUrl { get; set; }
        public List<DeepLinkCallbackCompleted> Callbacks { get; } = [];
    }
}
