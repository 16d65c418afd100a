using Newtonsoft.Json;
using Zerin.CacheServices.V1.Events;
using Zerin.CacheServices.V1.Interfaces;
using Zerin.CacheServices.V1.Payloads;
using Zerin.Engine;
using Zerin.JsonServices.V1.Core;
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

    // Other readers of the list want to be told what each part of it is. Here that decides nothing.
    private static readonly JsonSerializerSettings Tagged = new() { TypeNameHandling = TypeNameHandling.All, ContractResolver = new JsonContractResolver() };

    private readonly IJsonService _jsonService;
    private readonly Folder _folder;
    private CacheManifest _cacheManifest = new();

    [Constructor]
    public CacheService(IJsonService jsonService) : this(jsonService, Folders.Current.Cache) { }

    public CacheService(IJsonService jsonService, Folder folder)
    {
        (_jsonService, _folder) = (jsonService, folder);
        Initialize();
    }

    public event EventHandler<CacheEventArgs>? CacheEvent;

    public LogDelegate? LogHandler { get; set; }

    public LogExceptionDelegate? LogExceptionHandler { get; set; }

    public bool ShouldLog { get; set; }

    public string CachePath => Path.Combine(_folder.Path ?? "", Place);

    /// <summary>Reads the list anew. What can't be read leaves the one in memory.</summary>
    public void Initialize()
    {
        Say("CacheService: Cache Location: {0}", $"{CachePath}/{Manifest}");
        try
        {
            if (_folder.ReadText(ManifestFile) is not { } text)
            {
                Save();
            }
            else if (_jsonService.Deserialize<CacheManifest>(text) is { Files: not null } manifest)
            {
                _cacheManifest = manifest;
            }
        }
        catch (Exception e) when (IsOfFiles(e) || e is JsonDeserializationException)
        {
            Report(e, "The list of kept files can't be read");
        }
    }

    public CacheFile? GetCacheFile(string key)
    {
        var file = _cacheManifest.Files.Find(file => file.CacheKey == key);
        if (file is null)
        {
            Say("CacheService: CacheFile for Key: {0} does not exist.", key);
        }

        return file;
    }

    public bool HasCacheFile(string key) => _cacheManifest.HasKey(key);

    public void IncrementAccess(string cacheKey) => _cacheManifest.Files.FindAll(file => file.CacheKey == cacheKey).ForEach(static file => file.AccessCount++);

    public string GetFullCacheFilePath(CacheFile cacheFile)
    {
        cacheFile.FilePath = FindFreePath(cacheFile.CacheKey, cacheFile.FilePath.Length == 0 ? cacheFile.CacheKey : cacheFile.FilePath);
        return $"{CachePath}/{cacheFile.FilePath}";
    }

    public void EnsureFolderPath(CacheFile cacheFile)
    {
        var file = GetFullCacheFilePath(cacheFile);

        // The folder refuses a name that leads out of it.
        if (!_folder.Exists(PathOf(cacheFile)) && _folder.Path is not null)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!); // A file always lies in one.
        }
    }

    public void AddCacheFileToManifest(CacheFile cacheFile)
    {
        if (!HasCacheFile(cacheFile.CacheKey))
        {
            _cacheManifest.Files.Add(cacheFile);
        }

        Save();
    }

    public void StoreOnDisk(CacheFile cacheFile, byte[] data)
    {
        cacheFile.Size = data.Length;
        var place = GetFullCacheFilePath(cacheFile);
        Say($"CacheService: Write to disk => {place}");
        try
        {
            Write(cacheFile, data);
        }
        catch (Exception e) when (IsOfFiles(e))
        {
            // What lies there may be an older version.
            Forget(cacheFile);
            LogCacheEventException(e, CacheEventType.WriteToDiskFailure, cacheFile, data.Length, 0);
            return;
        }

        AddCacheFileToManifest(cacheFile);
        Tell(CacheEventType.WriteToDisk, cacheFile, data.Length, 1);
    }

    public byte[]? ReadFromDisk(CacheFile cacheFile)
    {
        var place = $"{CachePath}/{cacheFile.FilePath}";
        byte[]? data;
        try
        {
            data = _folder.Read(PathOf(cacheFile));
        }
        catch (Exception e) when (IsOfFiles(e))
        {
            Forget(cacheFile);
            Say("CacheService: Exception encountered while attempting to read file at path: {0}, removing from manifest.", place);
            LogCacheEventException(e, CacheEventType.ReadFromDiskFailure, cacheFile, 0, 0);
            return null;
        }

        if (data is null)
        {
            Forget(cacheFile);
            Say("CacheService: File does not exist at path: {0}, removing from manifest.", place);
            return null;
        }

        IncrementAccess(cacheFile.CacheKey);
        Save();
        Say($"CacheService: Load from disk => {place}");
        Tell(CacheEventType.ReadFromDisk, cacheFile, data.Length, cacheFile.AccessCount);
        return data;
    }

    public void Remove(CacheFile cacheFile)
    {
        ClearFileFromCache(cacheFile);
        Save();
    }

    public bool ClearFileFromCache(CacheFile cacheFile)
    {
        _cacheManifest.Remove(cacheFile.CacheKey);
        var wasThere = _folder.Exists(PathOf(cacheFile));
        _folder.Delete(PathOf(cacheFile));
        return wasThere;
    }

    public void RaiseCacheEvent(CacheEventArgs cacheEventArgs) => CacheEvent?.Invoke(this, cacheEventArgs);

    /// <summary>Also for those who write into the cache's folder themselves, or read there.</summary>
    public void LogCacheEventException(Exception exception, CacheEventType cacheEventType, CacheFile cacheFile, int dataLength, int accessCount)
    {
        Report(exception, $"'{cacheFile.CacheKey}' has to be fetched again the next time");
        Tell(cacheEventType, cacheFile, dataLength, accessCount);
    }

    public int GetTotalCachedDataOnDisk() => (int)Math.Min(int.MaxValue, _cacheManifest.Files.Sum(static file => (long)file.Size));

    public bool ClearCacheForSpace(int dataLength)
    {
        var freed = 0L;
        foreach (var file in _cacheManifest.Files.OrderBy(static file => file.AccessCount).ThenByDescending(static file => file.Size).ToArray())
        {
            freed += ClearFileFromCache(file) ? file.Size : 0;
            if (freed >= dataLength)
            {
                return true;
            }
        }

        return false;
    }

    public bool CanClearRoomFor(int dataLength) => GetTotalCachedDataOnDisk() >= dataLength;

    public void Save()
    {
        try
        {
            _folder.WriteText(ManifestFile, JsonConvert.SerializeObject(_cacheManifest, Tagged));
        }
        catch (Exception e) when (IsOfFiles(e))
        {
            Report(e, "The list of kept files can't be written");
        }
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
        catch (IOException) when (CanClearRoomFor(data.Length))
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
        RaiseCacheEvent(new(type, file.FilePath, file.SourcePath, byteCount, accessCount));

    private void Say(string format, params object[] args)
    {
        if (ShouldLog)
        {
            LogHandler?.Invoke(format, args);
        }
    }

    private void Report(Exception e, string whatHappens)
    {
        Log.Warning($"{whatHappens}: {e.Message}");
        if (ShouldLog)
        {
            LogExceptionHandler?.Invoke(e);
        }
    }
}
