namespace Zerin.CDNServices.V1.Interfaces;

/// <summary>Which files there are in one place, and in which version.</summary>
public interface IAssetManifest
{
    Dictionary<string, string> Assets { get; set; }

    Dictionary<string, string>? Crc { get; set; }

    Dictionary<string, string>? CacheKeys { get; set; }

    bool HasKey(string key);

    string? GetPathForKey(string key);

    /// <summary>Changes with the content. Null where nothing should be kept.</summary>
    string? GetCrc(string key);

    bool HasCrc(string key);

    string? GetCacheKey(string key);

    bool HasCacheKey(string key);
}
