namespace App.Analytics.Attribution;

/// <summary>What the game needs of a service that tells which advertisement brought a family here.</summary>
public interface IAttributionClient
{
    void Start(string appToken, string deviceId, Action<IReadOnlyDictionary<string, string>> attributionChanged);

    void TrackEvent(string eventToken, IReadOnlyDictionary<string, string> parameters);
}
