using Zerin.CDNServices.V1.Interfaces;

namespace Zerin.CDNServices.V1.Core;

/// <summary>A host derives its own, which knows where its content lies.</summary>
public class CDNRequestFactory : ICDNRequestFactory
{
    public ICDNRequest Create(string manifestPath, string key) => new CDNRequest(manifestPath, key);
}
