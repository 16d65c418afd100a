using Zerin.CacheServices.V1.Interfaces;
using Zerin.CDNServices.V1.Core;
using Zerin.Engine;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.CDNServices.V1.Interfaces;

/// <summary>Content by its key, whatever its file is called.</summary>
public interface ICDNService
{
    bool ShouldLog { get; set; }

    /// <summary>Hears what can't be had, while <see cref="ShouldLog"/> is set.</summary>
    LogDelegate? LogDelegate { get; set; }

    /// <param name="version">The folder in which the manifests lie.</param>
    void SetRoot(Uri uri, string version);

    void SetVariable(string key, string value);

    IPromise<IAssetManifest> GetAssetManifest(string path);

    /// <summary>All who ask for the same bundle get the same promise, until it is unloaded.</summary>
    IPromise<AssetBundle> GetAssetBundle(string manifestPath, string key);

    IPromise<AudioClip> GetAudioClip(string manifestPath, string key);

    IPromise<Texture> GetTexture(string manifestPath, string key);

    IPromise<string> GetText(string manifestPath, string key);

    IPromise<Uri> GetUrl(string manifestPath, string key);

    IPromise<byte[]> GetBytes(string manifestPath, string key);

    /// <summary>Gives the place of a kept copy, for programs that read files themselves.</summary>
    IPromise<string> CacheBytes(string manifestPath, string key);

    IPromise<AssetBundle> GetAssetBundle(ICDNRequest request);

    IPromise<AudioClip> GetAudioClip(ICDNRequest request);

    IPromise<Texture> GetTexture(ICDNRequest request);

    IPromise<string> GetText(ICDNRequest request);

    IPromise<Uri> GetUrl(ICDNRequest request);

    IPromise<byte[]> GetBytes(ICDNRequest request);

    IPromise<string> CacheBytes(ICDNRequest request);

    /// <summary>Takes everything with it that was loaded from the bundle.</summary>
    void UnloadBundle(string manifestPath, string key);

    IPromise UnloadBundleAsnyc(string manifestPath, string key);

    Uri GetFullUri(string relativePath);

    /// <summary>Leaves what was loaded from the bundle to those who hold it.</summary>
    void UnloadBundlePreserve(string manifestPath, string key);

    IPromise UnloadBundlePreserveAsync(string manifestPath, string key);

    void UnloadAllBundles();

    IPromise UnloadAllBundlesAsync();

    /// <summary>The next request reads it anew.</summary>
    void UnloadManifest(string manifestPath);

    void UnloadAllManifests();
}
