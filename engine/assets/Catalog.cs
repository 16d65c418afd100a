namespace Zerin.Engine;

/// <summary>
/// A list of assets by address. Its file is JSON: {"assets": {"path_music": {"file": "music/path.ogg"},
/// "kite": {"file": "words/kite.svg", "pivot": [0.5, 0.5], "pixelsPerUnit": 100}}}. Files lie beside the catalog or
/// below it, and their ending says what they are.
/// </summary>
public sealed class Catalog(string url, IReadOnlyDictionary<string, CatalogEntry> assets)
{
    public string Url { get; } = url;
    public IReadOnlyDictionary<string, CatalogEntry> Assets { get; } = assets;
}
