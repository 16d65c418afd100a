using Zerin.CacheServices.V1.Events;
using Zerin.CacheServices.V1.Payloads;

namespace Zerin.CacheServices.V1.Interfaces;

/// <summary>Files that were fetched once and may be needed again.</summary>
public interface ICacheService
{
    /// <summary>Tells of each file that was written or read, and of each that couldn't be.</summary>
    event EventHandler<CacheEventArgs>? CacheEvent;

    /// <summary>Null for what isn't kept.</summary>
    CacheFile? GetCacheFile(string key);

    bool HasCacheFile(string key);

    string GetFullCacheFilePath(CacheFile cacheFile);

    void StoreOnDisk(CacheFile cacheFile, byte[] data);

    /// <summary>Null when the file has gone, which is then forgotten.</summary>
    byte[]? ReadFromDisk(CacheFile cacheFile);

    void Remove(CacheFile cacheFile);

    int GetTotalCachedDataOnDisk();

    /// <returns>False when even an empty cache leaves too little room.</returns>
    bool ClearCacheForSpace(int dataLength);
}
