using Zerin.ApiServices.V1.Events;
using Zerin.Promises.V1.Interfaces;
using Zerin.WebServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Interfaces;

/// <summary>Services that speak JSON, each with a profile of its own.</summary>
public interface IApiService
{
    /// <summary>A service has named its endpoints, whoever asked it.</summary>
    event EventHandler<ResourceEnumeratedEventArgs>? ResourceEnumerated;

    event EventHandler<ResourceEnumerateFailedEventArgs>? ResourceEnumerateFailed;

    Uri? Host { get; }

    /// <summary>Kept for those who enumerate.</summary>
    string Platform { get; set; }

    /// <summary>Adds those of a text {"endpoints":[{"key":"default","target":"/path"}]}.</summary>
    void LoadProfiles(string profilesJson);

    /// <summary>All services are to name their endpoints anew.</summary>
    void SetHost(string hostPath);

    /// <summary>Resolves with every answer, whatever it says.</summary>
    IPromise<IWebResponse> Request(IApiRequest request);

    /// <summary>Resolves with an answer that tells of success, and fails with all others.</summary>
    IPromise<T> Request<T>(IApiRequest request) where T : class, IApiResponse;

    /// <summary>Asks a service for its endpoints and its clock.</summary>
    IPromise<IApiResponse<IResourceEnumeratePayload>> ResourceEnumerate(string profileKey, IResourceEnumerateArgs? resourceEnumerateArgs);

    /// <summary>The same for a service that tells more of itself.</summary>
    IPromise<IApiResponse<T>> ResourceEnumerate<T>(string profileKey, IResourceEnumerateArgs? resourceEnumerateArgs) where T : class, IResourceEnumeratePayload;

    /// <summary>Goes along with every request.</summary>
    void AddDefaultField(string fieldKey, string value);

    void RemoveDefaultField(string fieldKey);

    IApiProfile? GetProfile(string profileKey);

    Uri GetFullUri(string endpointPath);

    /// <summary>What the service's clock says now, in seconds since 1970.</summary>
    long GetTimestamp();

    /// <summary>Called in the order in which they were registered.</summary>
    void RegisterMiddleware(IApiRequestMiddleware apiRequestMiddleware);

    void RegisterMiddleware(IApiResponseMiddleware apiResponseMiddleware);
}
