/*
 * Passes events to an attribution client and its news of the attribution on to subscribers of
 * AttributionChanged. The constructor starts the client, so no separate start call is needed.
 */
using App.Analytics.Attribution;

namespace AdjustWrapper;

/// <summary>Reports sign-ins to the attribution service. Only made for builds that have a token for it.</summary>
public class AdjustService
{
    private readonly IAttributionClient _client;
    private string _userToProductUuid = "";

    public AdjustService(string appToken, string zerinProductUuid, string deviceId, IAttributionClient? client = null)
    {
        ZerinProductUuid = zerinProductUuid;
        // Without a client the service still works, but its events go nowhere.
        _client = client ?? new NoAttributionClient();
        // Comes last, so that the fields are set if the client calls back at once.
        _client.Start(appToken, deviceId, OnAttributionChanged);
    }

    public event Action<IReadOnlyDictionary<string, string>>? AttributionChanged;

    public string ZerinProductUuid { get; }

    public string UserToProductUuid => _userToProductUuid;

    public void SetUserToProductUuid(string userToProductUuid) => _userToProductUuid = userToProductUuid;

    public void OnAttributionChanged(IReadOnlyDictionary<string, string> attribution) => AttributionChanged?.Invoke(attribution);

    public void LogEvent(string? eventToken, IReadOnlyDictionary<string, string> parameters)
    {
        // Thrown before the client is reached, so a client never gets an empty token from here.
        if (string.IsNullOrEmpty(eventToken))
        {
            throw new AdjustLogEventException();
        }

        _client.TrackEvent(eventToken, parameters);
    }
}
