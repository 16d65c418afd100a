namespace Tevra.Runtime.Networking;

public interface IEndpointProvider
{
    Uri GetUri();
}
