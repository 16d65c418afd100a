namespace Zerin.ApiServices.V1.Payloads.MobileConfig;

/// <summary>Which services there are: the key of each profile and its path.</summary>
public sealed record MobileConfigPayload(MobileConfigPayload.MobileConfigPayloadPair[]? Endpoints)
{
    public sealed record MobileConfigPayloadPair(string Key, string Target);
}
