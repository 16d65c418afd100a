using System.IO.Compression;
using System.Text;
using Zerin.Engine;

namespace Zerin.CDNServices.V1.Core;

/// <summary>Many assets in one file, a zip archive. Each is made when it is asked for first, and is shared from then on.</summary>
public sealed class AssetBundle
{
    private readonly Dictionary<string, byte[]> _files = [];
    private readonly Dictionary<(string Name, Type Kind), object> _assets = [];

    private AssetBundle(ZipArchive archive)
    {
        foreach (var file in archive.Entries)
        {
            using var bytes = new MemoryStream();
            using var packed = file.Open();
            packed.CopyTo(bytes);
            _files[file.FullName] = bytes.ToArray();
        }
    }

    /// <summary>Null when the bytes are no bundle, or not all of one.</summary>
    public static AssetBundle? Read(byte[] bytes)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes));
            return new(archive);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Kinds: Texture, AudioClip, TextAsset. Null for what isn't there, or is of another kind.</summary>
    public T? Load<T>(string name) where T : class
    {
        if (!_assets.TryGetValue((name, typeof(T)), out var asset) && _files.TryGetValue(name, out var bytes) && Decode(typeof(T), name, bytes) is { } made)
        {
            _assets[(name, typeof(T))] = asset = made;
        }

        return (T?)asset;
    }

    /// <param name="unloadAllLoadedObjects">False where somebody still shows them; they are the holder's from then on.</param>
    public void Unload(bool unloadAllLoadedObjects)
    {
        foreach (var asset in unloadAllLoadedObjects ? _assets.Values.OfType<IDisposable>() : [])
        {
            asset.Dispose();
        }

        _assets.Clear();
        _files.Clear();
    }

    private static object? Decode(Type kind, string name, byte[] bytes) =>
        kind == typeof(Texture) ? Texture.Decode(bytes) :
        kind == typeof(AudioClip) ? AudioClip.Decode(name, bytes) :
        kind == typeof(TextAsset) ? new TextAsset(name, Encoding.UTF8.GetString(bytes)) :
        throw new ArgumentException($"No bundle has a {kind.Name}.");
}
