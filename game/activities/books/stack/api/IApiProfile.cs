namespace Zerin.ApiServices.V1.Interfaces;

/// <summary>One service and what it has said of itself.</summary>
public interface IApiProfile
{
    string Key { get; }

    string ApiPath { get; }

    /// <summary>Empty until the service has named them.</summary>
    Dictionary<string, string> Endpoints { get; }

    Dictionary<string, string> Domains { get; }

    /// <summary>All that the service has said last, also to an earlier host.</summary>
    IResourceEnumeratePayload? GetResourceEnumerate();

    T? GetResourceEnumerate<T>() where T : class, IResourceEnumeratePayload;

    /// <summary>Null for what the service hasn't named.</summary>
    string? GetEndpointPath(string endpointKey);

    Uri? GetDomain(string domainKey);

    string? GetDomainAsString(string domainKey);

    void Initialize(IResourceEnumeratePayload payload);
}
