using Zerin.CacheServices.V1.Events;
using Zerin.CacheServices.V1.Interfaces;
using Zerin.CacheServices.V1.Payloads;
using Zerin.Engine;
using Zerin.JsonServices.V1.Exceptions;
using Zerin.JsonServices.V1.Interfaces;
using Zerin.TorvikIoc.Core.V1;

namespace Zerin.CacheServices.V1.Core;

/// <summary>
/// Lets a book say at once, and without a server, what it has said before. It has no limit of its own: when the disk is full,
/// what was read least makes room.
/// </summary>
public sealed class CacheService : ICacheService
{
    private const string Place = "AppCache";
    private const string Manifest = "manifest.json";
    private const string ManifestFile = $"{Place}/{Manifest}";

    private readonly IJsonService _jsonService;
    private readonly Folder _folder;
    private readonly CacheManifest _cacheManifest;

    [Constructor]
    public CacheService(IJsonService jsonService) : this(jsonService, Folders.Current.Cache) { }

    public CacheService(IJsonService jsonService, Folder folder)
    {
        (_jsonService, _folder) = (jsonService, folder);
        _cacheManifest = ReadManifest();
    }

    public event EventHandler<CacheEventArgs>? CacheEvent;

    public CacheFile? GetCacheFile(string key) => _cacheManifest.Files.Find(file => file.CacheKey == key);

    public bool HasCacheFile(string key) => _cacheManifest.HasKey(key);

    public string GetFullCacheFilePath(CacheFile cacheFile) => Path.Combine(_folder.Path ?? "", PathOf(cacheFile));

    public void StoreOnDisk(CacheFile cacheFile, byte[] data)
    {
        cacheFile.Size = data.Length;
        cacheFile.FilePath = FindFreePath(cacheFile.CacheKey, cacheFile.FilePath.Length == 0 ? cacheFile.CacheKey : cacheFile.FilePath);
        try
        {
            Write(cacheFile, data);
        }
        catch (Exception e) when (IsOfFiles(e))
        {
            Log.Warning($"'{cacheFile.CacheKey}' can't be kept and is fetched again the next time: {e.Message}");

            // What lies there may be an older version.
            Forget(cacheFile);
            Tell(CacheEventType.WriteToDiskFailure, cacheFile, data.Length, 0);
            return;
        }

        if (!HasCacheFile(cacheFile.CacheKey))
        {
            _cacheManifest.Files.Add(cacheFile);
        }

        Save();
        Tell(CacheEventType.WriteToDisk, cacheFile, data.Length, 1);
    }

    public byte[]? ReadFromDisk(CacheFile cacheFile)
    {
        byte[]? data;
        try
        {
            data = _folder.Read(PathOf(cacheFile));
        }
        catch (Exception e) when (IsOfFiles(e))
        {
            Log.Warning($"'{cacheFile.CacheKey}' can't be read and is fetched again: {e.Message}");
            Forget(cacheFile);
            Tell(CacheEventType.ReadFromDiskFailure, cacheFile, 0, 0);
            return null;
        }

        if (data is null)
        {
            Forget(cacheFile);
            return null;
        }

        cacheFile.AccessCount++;
        Save();
        Tell(CacheEventType.ReadFromDisk, cacheFile, data.Length, cacheFile.AccessCount);
        return data;
    }

    public void Remove(CacheFile cacheFile)
    {
        Clear(cacheFile);
        Save();
    }

    public int GetTotalCachedDataOnDisk() => (int)Math.Min(int.MaxValue, _cacheManifest.Files.Sum(static file => (long)file.Size));

    public bool ClearCacheForSpace(int dataLength)
    {
        var freed = 0L;
        foreach (var file in _cacheManifest.Files.OrderBy(static file => file.AccessCount).ThenByDescending(static file => file.Size).ToArray())
        {
            freed += Clear(file) ? file.Size : 0;
            if (freed >= dataLength)
            {
                return true;
            }
        }

        return false;
    }

    private static string PathOf(CacheFile file) => $"{Place}/{file.FilePath}";

    /// <summary>The list of what is kept lies in the same folder, and a book may call a file the same.</summary>
    private string FindFreePath(string key, string path)
    {
        while (IsManifest(path) || _cacheManifest.Files.Exists(file => file.CacheKey != key && file.FilePath == path))
        {
            path = $"_{path}";
        }

        return path;
    }

    // Not every disk tells capitals apart, and "./manifest.json" is the same file.
    private static bool IsManifest(string path) =>
        string.Equals(Path.GetRelativePath("/", Path.Combine("/", path)), Manifest, StringComparison.OrdinalIgnoreCase);

    /// <summary>What the disk says when it is full, or belongs to somebody else; or the folder, of a name that leads out of it.</summary>
    private static bool IsOfFiles(Exception e) => e is IOException or UnauthorizedAccessException or ArgumentException;

    private void Write(CacheFile file, byte[] data)
    {
        try
        {
            _folder.Write(PathOf(file), data);
        }
        catch (IOException) when (GetTotalCachedDataOnDisk() >= data.Length)
        {
            if (!ClearCacheForSpace(data.Length))
            {
                throw;
            }

            _folder.Write(PathOf(file), data);
        }
    }

    private void Forget(CacheFile file)
    {
        _cacheManifest.Remove(file.CacheKey);
        Save();
    }

    private void Tell(CacheEventType type, CacheFile file, int byteCount, int accessCount) =>
        CacheEvent?.Invoke(this, new(type, file.FilePath, file.SourcePath, byteCount, accessCount));

    /// <returns>Whether there was a file, which has made room.</returns>
    private bool Clear(CacheFile file)
    {
        _cacheManifest.Remove(file.CacheKey);
        var wasThere = _folder.Exists(PathOf(file));
        _folder.Delete(PathOf(file));
        return wasThere;
    }

    private CacheManifest ReadManifest()
    {
        try
        {
            return _folder.ReadText(ManifestFile) is { } text ? _jsonService.Deserialize<CacheManifest>(text) ?? new() : new();
        }
        catch (Exception e) when (IsOfFiles(e) || e is JsonDeserializationException)
        {
            Log.Warning($"The list of kept files can't be read and begins anew: {e.Message}");
            return new();
        }
    }

    private void Save()
    {
        try
        {
            _folder.WriteText(ManifestFile, _jsonService.Serialize(_cacheManifest));
        }
        catch (Exception e) when (IsOfFiles(e))
        {
            Log.Warning($"The list of kept files can't be written: {e.Message}");
        }
    }
}
