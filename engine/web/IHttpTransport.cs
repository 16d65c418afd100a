namespace Zerin.Engine;

/// <summary>Carries one request. A test puts a slow or broken one in its place.</summary>
public interface IHttpTransport : IDisposable
{
    Task<HttpResult> Send(HttpRequest request, CancellationToken ct);
}
