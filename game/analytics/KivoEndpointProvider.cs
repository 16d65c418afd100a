/*
 * Finds the address for events in the ResourceMap of the ApiData, anew at each call.
 */
using Tevra.Runtime.Networking;

namespace Kivo.Analytics;

public sealed class KivoEndpointProvider(ApiData apiData) : IEndpointProvider
{
    public Uri GetUri() => GetUri("event_log");

    /// <summary>
    /// The entry's Url has to be absolute, or the Uri constructor throws.
    /// </summary>
    public Uri GetUri(string resourceName) => new(apiData.ResourceMap[resourceName].Url);
}
