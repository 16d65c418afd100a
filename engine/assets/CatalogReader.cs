/*
 * Turns JSON bytes into Catalog objects, from the shipped folder or from a url. Both ways go
 * through Parse, which turns the expected format errors into AssetException; Miss then logs the
 * reason and gives null. So one malformed shipped catalog doesn't keep the others from being read.
 */
using System.Text.Json;

namespace Zerin.Engine;

/// <summary>Reads the files of catalogs.</summary>
internal static class CatalogReader
{
    private const string ShippedName = "catalog.json";

    /// <summary>The catalogs that come with the game, there before the first load: one a folder at most.</summary>
    public static IEnumerable<Catalog> ReadShipped()
    {
        var shipped = Folders.Current.Shipped;
        // Compares only the last part of the path: 'words/catalog.json' matches,
        // 'words/my_catalog.json' doesn't.
        foreach (var name in shipped.List().Where(static name => name.Split('/')[^1] == ShippedName))
        {
            if (ReadShipped(shipped, name) is { } catalog)
            {
                yield return catalog;
            }
        }
    }

    private static Catalog? ReadShipped(Folder shipped, string name)
    {
        try
        {
            // A null from Read becomes empty bytes, which are no JSON, so it ends in Miss like a
            // broken file.
            return Parse(name, shipped.Read(name) ?? []);
        }
        catch (AssetException e)
        {
            return Miss(name, e);
        }
    }

    /// <summary>
    /// Only an AssetException becomes null; other exceptions reach the caller.
    /// </summary>
    public static async Task<Catalog?> Load(string url, CancellationToken ct)
    {
        try
        {
            var bytes = await AssetFile.Read(url, ct);
            return await Background.Run(() => Parse(url, bytes), ct);
        }
        catch (AssetException e)
        {
            return Miss(url, e);
        }
    }

    private static Catalog? Miss(string url, AssetException why)
    {
        Log.Error($"The catalog {url} can't be loaded: {why.Message}. Its assets will be missing.");
        return null;
    }

    private static Catalog Parse(string url, byte[] bytes)
    {
        try
        {
            using var json = JsonDocument.Parse(bytes);
            // ToDictionary takes everything out before the document is disposed. An address that
            // stands twice makes it throw ArgumentException, and one bad entry rejects the whole
            // catalog.
            return new Catalog(url, json.RootElement.GetProperty("assets").EnumerateObject()
                .ToDictionary(static asset => asset.Name, static asset => EntryOf(asset.Value)));
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or KeyNotFoundException
                                      or FormatException or ArgumentException)
        {
            throw new AssetException($"it is no catalog ({e.Message})");
        }
    }

    /// <summary>
    /// An optional member left out gives null, but one written as null throws, as the getters want
    /// a number or an array. 'file' must be there; a null in it becomes an empty name.
    /// </summary>
    private static CatalogEntry EntryOf(JsonElement json) => new(json.GetProperty("file").GetString() ?? "")
    {
        Pivot = json.TryGetProperty("pivot", out var pivot)
            ? pivot.EnumerateArray().Select(static share => share.GetSingle()).ToArray()
            : null,
        PixelsPerUnit = json.TryGetProperty("pixelsPerUnit", out var pixels) ? pixels.GetSingle() : null,
        Length = json.TryGetProperty("length", out var length) ? length.GetDouble() : null,
        Width = json.TryGetProperty("width", out var width) ? width.GetInt32() : null,
        Height = json.TryGetProperty("height", out var height) ? height.GetInt32() : null,
    };
}
