/*
 * Finds an API's endpoint paths and domains by key, in two tables that Initialize fills from a
 * payload. A key that isn't there gives null.
 */
using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Core;

public sealed class ApiProfile(string key, string apiPath) : IApiProfile
{
    private IResourceEnumeratePayload? _payload;

    public string Key => key;

    public string ApiPath => apiPath;

    public Dictionary<string, string> Endpoints { get; } = [];

    public Dictionary<string, string> Domains { get; } = [];

    public IResourceEnumeratePayload? GetResourceEnumerate() => _payload;

    /// <summary>
    /// Null before Initialize; a payload of another type than T makes the cast throw.
    /// </summary>
    public T? GetResourceEnumerate<T>() where T : class, IResourceEnumeratePayload => (T?)_payload;

    /// <summary>
    /// Joined without adding a slash: "/v1" and "/books" give "/v1/books".
    /// </summary>
    public string? GetEndpointPath(string endpointKey) => Endpoints.GetValueOrDefault(endpointKey) is { } path ? apiPath + path : null;

    public Uri? GetDomain(string domainKey) => GetDomainAsString(domainKey) is { } url ? new(url) : null;

    public string? GetDomainAsString(string domainKey) => Domains.GetValueOrDefault(domainKey);

    public void Initialize(IResourceEnumeratePayload payload)
    {
        _payload = payload;
        Refill(Endpoints, payload.ApiEndpoints);
        Refill(Domains, payload.ApiDomains);
    }

    private static void Refill(Dictionary<string, string> table, Dictionary<string, string>? values)
    {
        // Keys of an earlier payload must not linger. The table itself stays the same object, so
        // whoever holds it sees the new values; null values leave it empty.
        table.Clear();
        foreach (var (key, value) in values ?? [])
        {
            table[key] = value;
        }
    }
}
