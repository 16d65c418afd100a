using Zerin.Engine;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.AssetServices.V1.Interfaces;

/// <summary>Fetches single files by their address, each time anew.</summary>
public interface IRemoteAssetService
{
    bool ShouldLog { get; set; }

    IPromise<byte[]> RequestBytes(IRemoteAssetRequest request);

    IPromise<Texture> RequestTexture(IRemoteAssetRequest request);

    IPromise<string> RequestText(IRemoteAssetRequest request);

    IPromise<AudioClip> RequestAudioClip(IRemoteAssetRequest request);

    /// <summary>Resolves once the file is written.</summary>
    IPromise CacheBytes(IRemoteAssetRequest request, string cacheFilePath);

    /// <param name="request">What to fetch.</param>
    /// <param name="cacheFilePath">Its folder is made in any case.</param>
    /// <param name="customHandler">Gets the bytes in the place of the file.</param>
    IPromise CacheBytes(IRemoteAssetRequest request, string cacheFilePath, Action<byte[]>? customHandler);
}
