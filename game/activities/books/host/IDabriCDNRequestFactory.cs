using Zerin.CDNServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3.Sample;

/// <summary>Knows the two places where content for books lies: what all programs share, and what is made for this one.</summary>
public interface IDabriCDNRequestFactory : ICDNRequestFactory
{
    void SetSharedRoot(string prefix, string version);

    void SetEngineRoot(string prefix, string version);

    ICDNRequest CreateShared(string manifestPath, string key);

    ICDNRequest CreateEngine(string manifestPath, string key);
}
