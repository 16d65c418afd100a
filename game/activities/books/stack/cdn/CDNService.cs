using App.Activities.Books.Stack.Promises;
using App.Utilities;
using Zerin.AssetServices.V1.Core;
using Zerin.AssetServices.V1.Exceptions;
using Zerin.AssetServices.V1.Interfaces;
using Zerin.CacheServices.V1.Interfaces;
using Zerin.CacheServices.V1.Payloads;
using Zerin.CDNServices.V1.Exceptions;
using Zerin.CDNServices.V1.Interfaces;
using Zerin.CDNServices.V1.Payloads;
using Zerin.Engine;
using Zerin.JsonServices.V1.Exceptions;
using Zerin.JsonServices.V1.Interfaces;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.CDNServices.V1.Core;

/// <summary>
/// Brings what a child taps in a book: the names of things, and its words. What has a version in the manifest is kept on the
/// disk for the next tap.
/// </summary>
public sealed class CDNService(
    IRemoteAssetService remoteAssetService, ICacheService cacheService, IJsonService jsonService, ICDNRequestFactory cdnRequestFactory) : ICDNService
{
    private const string Platform = "{platform}";

    private readonly Dictionary<string, string> _variables = [];
    private readonly Dictionary<string, IAssetManifest> _manifests = [];
    private readonly Dictionary<string, Promise<AssetBundle>> _cachedBundlePromises = [];
    private string _cdnRoot = "";
    private string _version = "";

    public bool ShouldLog { get; set; }

    public LogDelegate? LogDelegate { get; set; }

    public void SetRoot(Uri uri, string version) => (_cdnRoot, _version) = ($"{uri}".TrimEnd('/'), version.Replace("/", "", StringComparison.Ordinal));

    public void SetVariable(string key, string value) => _variables[key] = value;

    public IPromise<IAssetManifest> GetAssetManifest(string path) => PromiseTasks.Run($"CDNService: {path}", ct => FindManifest(path, ct));

    public IPromise<AssetBundle> GetAssetBundle(string manifestPath, string key) => GetAssetBundle(cdnRequestFactory.Create(manifestPath, key));

    public IPromise<AudioClip> GetAudioClip(string manifestPath, string key) => GetAudioClip(cdnRequestFactory.Create(manifestPath, key));

    public IPromise<Texture> GetTexture(string manifestPath, string key) => GetTexture(cdnRequestFactory.Create(manifestPath, key));

    public IPromise<string> GetText(string manifestPath, string key) => GetText(cdnRequestFactory.Create(manifestPath, key));

    public IPromise<Uri> GetUrl(string manifestPath, string key) => GetUrl(cdnRequestFactory.Create(manifestPath, key));

    public IPromise<byte[]> GetBytes(string manifestPath, string key) => GetBytes(cdnRequestFactory.Create(manifestPath, key));

    public IPromise<string> CacheBytes(string manifestPath, string key) => CacheBytes(cdnRequestFactory.Create(manifestPath, key));

    public IPromise<AssetBundle> GetAssetBundle(ICDNRequest request)
    {
        var key = GetPromiseKey(request.Path, request.Key);
        if (_cachedBundlePromises.TryGetValue(key, out var known))
        {
            return known;
        }

        var (shared, isKept) = (new Promise<AssetBundle>(key), false);
        _cachedBundlePromises[key] = shared;
        var load = Get(request, async (file, ct) =>
        {
            file = file with { Crc = await FindBundleCrc(request, file.Path, ct) };
            isKept = file.Crc is not null;
            try
            {
                return await Fetch(file, AssetBundle.Read, ct, static uri => new InvalidBundleException(uri));
            }
            catch (MissingAssetException) when (!isKept)
            {
                Say("CDNService: Could not load bundle with key: {0}", file.CacheKey);
                throw;
            }
        });

        // What will be on the disk is worth its end, whoever has lost patience.
        shared.CancelRequested += (_, _) =>
        {
            if (!isKept)
            {
                load.RequestCancel();
            }
        };
        load.Then(bundle => shared.Resolve(bundle));
        load.Catch(e =>
        {
            if (isKept && _cachedBundlePromises.GetValueOrDefault(key) == shared)
            {
                _cachedBundlePromises.Remove(key);
            }

            shared.Fail(e);
        });
        return shared;
    }

    public IPromise<AudioClip> GetAudioClip(ICDNRequest request) =>
        Get(request, (file, ct) => Fetch(file, bytes => AudioClip.Decode(Path.GetFileName(file.Path), bytes), ct));

    public IPromise<Texture> GetTexture(ICDNRequest request) => Get(request, (file, ct) => Fetch(file, static bytes => Texture.Decode(bytes), ct));

    public IPromise<string> GetText(ICDNRequest request) => Get(request, (file, ct) => remoteAssetService.RequestText(RequestFor(file.Path)).Get(ct));

    public IPromise<Uri> GetUrl(ICDNRequest request) => Get(request, (file, _) => Task.FromResult(GetFullUri(file.Path)), isSilent: true);

    public IPromise<byte[]> GetBytes(ICDNRequest request) => Get(request, Download);

    public IPromise<string> CacheBytes(ICDNRequest request) => Get(request, async (file, ct) =>
    {
        if (file.Crc is null)
        {
            throw new MissingChecksumException($"No checksum supplied for the key => {request.Key}");
        }

        // Somebody may have tidied up the folder: what can't be read is forgotten.
        if (cacheService.GetCacheFile(file.CacheKey) is not { } known || known.Checksum != file.Crc || cacheService.ReadFromDisk(known) is null)
        {
            Keep(file, await Download(file, ct));
        }

        return cacheService.GetCacheFile(file.CacheKey) is { } kept
            ? cacheService.GetFullCacheFilePath(kept)
            : throw new IOException($"{file.Path} can't be kept on this disk.");
    });

    public Uri GetFullUri(string relativePath) => new(ApiUrl.UrlCombine(_cdnRoot, relativePath));

    public void UnloadBundle(string manifestPath, string key) => Unload(GetPromiseKey(manifestPath, key), unloadsAssets: true);

    public IPromise UnloadBundleAsnyc(string manifestPath, string key) => Unload(GetPromiseKey(manifestPath, key), unloadsAssets: true);

    public void UnloadBundlePreserve(string manifestPath, string key) => Unload(GetPromiseKey(manifestPath, key), unloadsAssets: false);

    public IPromise UnloadBundlePreserveAsync(string manifestPath, string key) => Unload(GetPromiseKey(manifestPath, key), unloadsAssets: false);

    public void UnloadAllBundles() => UnloadAllBundlesAsync();

    public IPromise UnloadAllBundlesAsync()
    {
        foreach (var key in _cachedBundlePromises.Keys.ToArray())
        {
            Unload(key, unloadsAssets: true);
        }

        return Promise.Resolved();
    }

    public void UnloadManifest(string manifestPath) => _manifests.Remove(manifestPath);

    public void UnloadAllManifests() => _manifests.Clear();

    private static string GetPromiseKey(string manifestPath, string key) => $"{manifestPath}/{key}";

    private Promise Unload(string promiseKey, bool unloadsAssets)
    {
        if (_cachedBundlePromises.Remove(promiseKey, out var bundle))
        {
            bundle.Value?.Unload(unloadsAssets);
        }

        return Promise.Resolved();
    }

    /// <summary>Null where nobody knows the bundle's version, so that it can't be kept.</summary>
    private async Task<string?> FindBundleCrc(ICDNRequest request, string path, CancellationToken ct)
    {
        var manifest = await FindManifest(request.Path, ct);
        var platform = request.Variables?.GetValueOrDefault(Platform) ?? _variables.GetValueOrDefault(Platform);
        if ((manifest.GetCrc($"{request.Key}-{platform}") ?? manifest.GetCrc(path)) is { } crc)
        {
            return crc;
        }

        try
        {
            var info = await remoteAssetService.RequestText(RequestFor(path.Replace(".bundle", ".json", StringComparison.Ordinal))).Get(ct);
            return jsonService.Deserialize<AssetBundleInfoPayload>(info)?.Crc;
        }
        catch (Exception e) when (e is MissingAssetException or JsonDeserializationException)
        {
            Say("CDNService: Missing asset bundle info for: {0}", request.Key);
            return null;
        }
    }

    private void Say(string format, params object[] args)
    {
        if (ShouldLog)
        {
            LogDelegate?.Invoke(format, args);
        }
    }

    private RemoteAssetRequest RequestFor(string path) => new(GetFullUri(path));

    private Promise<T> Get<T>(ICDNRequest request, Func<Found, CancellationToken, Task<T>> get, bool isSilent = false) =>
        PromiseTasks.Run($"CDNService: {request.Path} {request.Key}", async ct =>
        {
            var manifest = await FindManifest(request.Path, ct);
            if (manifest.GetPathForKey(request.Key) is not { Length: > 0 } path)
            {
                if (!isSilent)
                {
                    Say("CDNService: Manifest does not have a value for: {0}-{1}", request.Path, request.Key);
                }

                throw new ManifestValueMissingException($"CDNService: Manifest does not have a value for: {request.Path}-{request.Key}");
            }

            foreach (var (name, value) in (request.Variables ?? new Dictionary<string, string>()).Concat(_variables))
            {
                path = path.Replace(name, value, StringComparison.Ordinal);
            }

            return await get(new(path, GetCacheKey(manifest, request, path), manifest.GetCrc(request.Key)), ct);
        });

    private string GetCacheKey(IAssetManifest manifest, ICDNRequest request, string path)
    {
        if (manifest.GetCacheKey(request.Key) is { Length: > 0 } key)
        {
            return key;
        }

        // What earlier versions have kept has no ending.
        var plain = $"{request.Path}/{request.Key.TrimStart('/')}";
        return cacheService.HasCacheFile(plain) ? plain : plain + Path.GetExtension(path);
    }

    private async Task<IAssetManifest> FindManifest(string path, CancellationToken ct)
    {
        if (path.Length == 0)
        {
            Say("CDNService: Manifest path cannot be null!");
            throw new ArgumentException("CDNService: Manifest path cannot be null!");
        }

        if (!_manifests.ContainsKey(path))
        {
            try
            {
                var text = await remoteAssetService.RequestText(RequestFor($"{_version}/{path}/manifest.json")).Get(ct);
                _manifests.TryAdd(path, jsonService.Deserialize<AssetManifest>(text) is { Assets: not null } manifest
                    ? manifest
                    : throw new ManifestValueMissingException($"CDNService: The manifest of {path} names no assets; it is read again the next time."));
            }
            catch (MissingAssetException)
            {
                Say("CDNService: Could not load asset manifest with path: {0}", path);
                throw;
            }
            catch (Exception e) when (e is JsonDeserializationException or ManifestValueMissingException)
            {
                Say("CDNService: AssetManifest Deserialization Exception: {0}", e);
                throw;
            }
        }

        return _manifests[path];
    }

    /// <summary>
    /// From the disk, when the version there is still the one of the manifest. Only what can be read is kept: a network that first
    /// wants a login answers every request with a page of its own.
    /// </summary>
    private async Task<T> Fetch<T>(Found file, Func<byte[], T?> decode, CancellationToken ct, Func<Uri, Exception>? tellInvalid = null) where T : class
    {
        var kept = cacheService.GetCacheFile(file.CacheKey);
        if (file.Crc is not null && kept?.Checksum == file.Crc && cacheService.ReadFromDisk(kept) is { } known &&
            await Background.Run(() => decode(known), ct) is { } old)
        {
            return old;
        }

        var bytes = await Download(file, ct);
        var asset = await Background.Run(() => decode(bytes), ct) ?? throw tellInvalid?.Invoke(GetFullUri(file.Path)) ?? new MissingAssetException(GetFullUri(file.Path));
        if (file.Crc is not null)
        {
            Keep(file, bytes);
        }

        return asset;
    }

    private Task<byte[]> Download(Found file, CancellationToken ct) => remoteAssetService.RequestBytes(RequestFor(file.Path)).Get(ct);

    private void Keep(Found file, byte[] bytes)
    {
        var kept = cacheService.GetCacheFile(file.CacheKey) ?? new CacheFile { CacheKey = file.CacheKey };
        (kept.Checksum, kept.SourcePath) = (file.Crc, $"{GetFullUri(file.Path)}");
        cacheService.StoreOnDisk(kept, bytes);
    }

    /// <param name="Crc">Null for what isn't kept.</param>
    private sealed record Found(string Path, string CacheKey, string? Crc);
}
