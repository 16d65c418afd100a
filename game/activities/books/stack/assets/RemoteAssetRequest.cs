using Zerin.AssetServices.V1.Interfaces;

namespace Zerin.AssetServices.V1.Core;

public sealed class RemoteAssetRequest(Uri uri) : IRemoteAssetRequest
{
    public RemoteAssetRequest(string url) : this(new Uri(url)) { }

    public Uri Uri { get; } = uri;

    public bool UseCache { get; set; }

    public int CacheVersion { get; set; }
}
