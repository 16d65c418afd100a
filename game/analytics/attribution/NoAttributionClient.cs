/*
 * Does nothing on either call, so AdjustService needs no null checks; the attributionChanged
 * callback is never invoked.
 */
namespace App.Analytics.Attribution;

/// <summary>Tells nobody anything.</summary>
public sealed class NoAttributionClient : IAttributionClient
{
    public void Start(string appToken, string deviceId, Action<IReadOnlyDictionary<string, string>> attributionChanged) { }

    public void TrackEvent(string eventToken, IReadOnlyDictionary<string, string> parameters) { }
}
