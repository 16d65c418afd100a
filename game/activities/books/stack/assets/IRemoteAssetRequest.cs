namespace Zerin.AssetServices.V1.Interfaces;

public interface IRemoteAssetRequest
{
    Uri Uri { get; }

    /// <summary>A hint between callers; the service keeps nothing.</summary>
    bool UseCache { get; set; }

    int CacheVersion { get; set; }
}
