namespace Tevra.Runtime.Networking;

public sealed class DefaultEndpointProvider(string uriString) : IEndpointProvider
{
    public Uri GetUri() => new(uriString);
}
