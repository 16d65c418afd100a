using Zerin.Engine;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.CDNServices.V1.Interfaces;

/// <summary>Content by its key, whatever its file is called.</summary>
public interface ICDNService
{
    /// <param name="version">The folder in which the manifests lie.</param>
    void SetRoot(Uri uri, string version);

    void SetVariable(string key, string value);

    IPromise<IAssetManifest> GetAssetManifest(string path);

    IPromise<AudioClip> GetAudioClip(string manifestPath, string key);

    IPromise<Texture> GetTexture(string manifestPath, string key);

    IPromise<string> GetText(string manifestPath, string key);

    IPromise<Uri> GetUrl(string manifestPath, string key);

    IPromise<byte[]> GetBytes(string manifestPath, string key);

    /// <summary>Gives the place of a kept copy, for programs that read files themselves.</summary>
    IPromise<string> CacheBytes(string manifestPath, string key);

    IPromise<AudioClip> GetAudioClip(ICDNRequest request);

    IPromise<Texture> GetTexture(ICDNRequest request);

    IPromise<string> GetText(ICDNRequest request);

    IPromise<Uri> GetUrl(ICDNRequest request);

    IPromise<byte[]> GetBytes(ICDNRequest request);

    IPromise<string> CacheBytes(ICDNRequest request);

    Uri GetFullUri(string relativePath);

    /// <summary>The next request reads it anew.</summary>
    void UnloadManifest(string manifestPath);

    void UnloadAllManifests();
}
