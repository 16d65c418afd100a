using Zerin.CDNServices.V1.Core;
using Zerin.CDNServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3.Sample;

public sealed class DabriCDNRequestFactory : CDNRequestFactory, IDabriCDNRequestFactory
{
    private string _sharedPath = "";
    private string _enginePath = "";

    public void SetSharedRoot(string prefix, string version) => _sharedPath = $"{prefix}/{version}/";

    public void SetEngineRoot(string prefix, string version) => _enginePath = $"{prefix}/{version}/";

    public ICDNRequest CreateShared(string manifestPath, string key) => Create(_sharedPath + manifestPath, key);

    public ICDNRequest CreateEngine(string manifestPath, string key) => Create(_enginePath + manifestPath, key);
}
