using Zerin.CacheServices.V1.Payloads;

namespace Zerin.CacheServices.V1.Core;

public sealed class CacheManifest
{
    public List<CacheFile> Files { get; set; } = [];

    public bool HasKey(string key) => Files.Exists(file => file.CacheKey == key);

    public void Remove(string key) => Files.RemoveAll(file => file.CacheKey == key);
}
