using Zerin.CDNServices.V1.Interfaces;

namespace Zerin.CDNServices.V1.Payloads;

public sealed class AssetManifest : IAssetManifest
{
    public Dictionary<string, string> Assets { get; set; } = [];

    public Dictionary<string, string>? Crc { get; set; }

    public Dictionary<string, string>? CacheKeys { get; set; }

    public bool HasKey(string key) => key.Length > 0 && Assets.ContainsKey(key);

    public string? GetPathForKey(string key) => HasKey(key) ? Assets[key] : null;

    public string? GetCrc(string key) => Crc?.GetValueOrDefault(key);

    public bool HasCrc(string key) => GetCrc(key) is not null;

    public string? GetCacheKey(string key) => CacheKeys?.GetValueOrDefault(key);

    public bool HasCacheKey(string key) => GetCacheKey(key) is not null;
}
