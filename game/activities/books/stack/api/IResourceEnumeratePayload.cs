namespace Zerin.ApiServices.V1.Interfaces;

public interface IResourceEnumeratePayload
{
    Dictionary<string, string>? ApiEndpoints { get; }

    Dictionary<string, string>? ApiDomains { get; }

    /// <summary>What else a service tells its clients.</summary>
    Dictionary<string, string>? Store { get; }

    string? ContentHash { get; }

    /// <summary>The service's clock, in seconds since 1970.</summary>
    long ReferenceTimestamp { get; }
}
