using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Core;

public sealed class ApiProfile(string key, string apiPath) : IApiProfile
{
    private IResourceEnumeratePayload? _payload;

    public string Key => key;

    public string ApiPath => apiPath;

    public string? GetEndpointPath(string endpointKey) => _payload?.ApiEndpoints?.GetValueOrDefault(endpointKey) is { } path ? apiPath + path : null;

    public Uri? GetDomain(string domainKey) => _payload?.ApiDomains?.GetValueOrDefault(domainKey) is { } url ? new(url) : null;

    public void Initialize(IResourceEnumeratePayload? payload) => _payload = payload;
}
