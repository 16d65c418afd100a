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
    private const string ManifestFile = $"{Place}/manifest.json";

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

    public CacheFile? GetCacheFile(string key) => _cacheManifest.Files.Find(file => file.CacheKey == key);

    public bool HasCacheFile(string key) => _cacheManifest.HasKey(key);

    public void StoreOnDisk(CacheFile cacheFile, byte[] data)
    {
        cacheFile.Size = data.Length;
        cacheFile.FilePath = cacheFile.FilePath.Length == 0 ? cacheFile.CacheKey : cacheFile.FilePath;
        if (!TryWrite(cacheFile, data) && !(GetTotalCachedDataOnDisk() >= data.Length && ClearCacheForSpace(data.Length) && TryWrite(cacheFile, data)))
        {
            Log.Warning($"'{cacheFile.CacheKey}' can't be kept; it is fetched again the next time.");
            return;
        }

        if (!HasCacheFile(cacheFile.CacheKey))
        {
            _cacheManifest.Files.Add(cacheFile);
        }

        Save();
    }

    public byte[]? ReadFromDisk(CacheFile cacheFile)
    {
        byte[]? data = null;
        try
        {
            data = _folder.Read(PathOf(cacheFile));
        }
        catch (IOException e)
        {
            Log.Exception(e);
        }

        if (data is null)
        {
            _cacheManifest.Remove(cacheFile.CacheKey);
        }
        else
        {
            cacheFile.AccessCount++;
        }

        Save();
        return data;
    }

    public void Remove(CacheFile cacheFile)
    {
        Clear(cacheFile);
        Save();
    }

    public int GetTotalCachedDataOnDisk() => _cacheManifest.Files.Sum(static file => file.Size);

    public bool ClearCacheForSpace(int dataLength)
    {
        var freed = 0;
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

    private bool TryWrite(CacheFile file, byte[] data)
    {
        try
        {
            _folder.Write(PathOf(file), data);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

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
        catch (Exception e) when (e is IOException or JsonDeserializationException)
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
        catch (IOException e)
        {
            Log.Warning($"The list of kept files can't be written: {e.Message}");
        }
    }
}
