namespace Zerin.Engine;

/// <summary>Carries one request. A test puts a slow or broken one in its place.</summary>
public interface IHttpTransport : IDisposable
{
    /// <summary>Called on the frame loop, and ends on it. Gives a result for every outcome and never throws.</summary>
    Task<HttpResult> Send(HttpRequest request, CancellationToken ct);
}
