using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Payloads.ResourceEnumerate;

public sealed class ResourceEnumeratePayload : IResourceEnumeratePayload
{
    public Dictionary<string, string>? ApiEndpoints { get; set; }

    public Dictionary<string, string>? ApiDomains { get; set; }

    public Dictionary<string, string>? Store { get; set; }

    public string? ContentHash { get; set; }

    public long ReferenceTimestamp { get; set; }
}
