namespace Zerin.CDNServices.V1.Interfaces;

public interface ICDNRequestFactory
{
    ICDNRequest Create(string manifestPath, string key);
}
