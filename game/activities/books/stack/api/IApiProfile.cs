namespace Zerin.ApiServices.V1.Interfaces;

/// <summary>One service and what it has said of itself.</summary>
public interface IApiProfile
{
    string Key { get; }

    string ApiPath { get; }

    /// <summary>Null for what the service hasn't named.</summary>
    string? GetEndpointPath(string endpointKey);

    Uri? GetDomain(string domainKey);

    void Initialize(IResourceEnumeratePayload? payload);
}
