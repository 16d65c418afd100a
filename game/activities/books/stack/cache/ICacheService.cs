using Zerin.CacheServices.V1.Events;
using Zerin.CacheServices.V1.Payloads;

namespace Zerin.CacheServices.V1.Interfaces;

/// <summary>Files that were fetched once and may be needed again.</summary>
public interface ICacheService
{
    /// <summary>Tells of each file that was written or read, and of each that couldn't be.</summary>
    event EventHandler<CacheEventArgs>? CacheEvent;

    /// <summary>Hears what happens, and the next one what goes wrong, while <see cref="ShouldLog"/> is set.</summary>
    LogDelegate? LogHandler { get; set; }

    LogExceptionDelegate? LogExceptionHandler { get; set; }

    bool ShouldLog { get; set; }

    /// <summary>The folder of all files.</summary>
    string CachePath { get; }

    /// <summary>Finds a place for a file that has none yet.</summary>
    string GetFullCacheFilePath(CacheFile cacheFile);

    /// <summary>For a file that its owner has written itself. One that is listed already stays as it is.</summary>
    void AddCacheFileToManifest(CacheFile cacheFile);

    void StoreOnDisk(CacheFile cacheFile, byte[] data);

    /// <summary>Null when the file has gone, which is then forgotten.</summary>
    byte[]? ReadFromDisk(CacheFile cacheFile);

    /// <summary>Null for what isn't kept.</summary>
    CacheFile? GetCacheFile(string key);

    bool HasCacheFile(string key);

    /// <summary>Makes the folder of a file that its owner writes itself.</summary>
    void EnsureFolderPath(CacheFile cacheFile);

    void Remove(CacheFile cacheFile);

    void RaiseCacheEvent(CacheEventArgs cacheEventArgs);

    /// <summary>Like <see cref="Remove"/>, for whoever saves the list after several.</summary>
    /// <returns>Whether there was a file, which has made room.</returns>
    bool ClearFileFromCache(CacheFile cacheFile);

    int GetTotalCachedDataOnDisk();

    /// <returns>False when even an empty cache leaves too little room.</returns>
    bool ClearCacheForSpace(int dataLength);

    /// <summary>Whether so much is kept that it could make room.</summary>
    bool CanClearRoomFor(int dataLength);

    /// <summary>Writes the list of all files.</summary>
    void Save();
}
