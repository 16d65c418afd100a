namespace Zerin.Dabri.DeepLink;

/// <summary>Links as bare addresses, whatever they are for.</summary>
public interface IDeepLinkService
{
    event Action<string>? OnDeepLinkReceived;

    /// <summary>Begins to listen. The callback gets the last link at once, if one came before.</summary>
    void Init(Action<string> callback);
}
