namespace Zerin.Engine;

/// <summary>The real network.</summary>
public sealed class WebTransport : IHttpTransport
{
    public Task<HttpResult> Send(HttpRequest request, CancellationToken ct) => throw new NotImplementedException();

    public void Dispose() { }
}
