namespace Zerin.Engine;

/// <summary>
/// Loads what the catalogs name. A load ends in a later step, a failed one is logged and gives an empty handle, and
/// every handle is released by whoever asked for it.
/// </summary>
public static class Assets
{
    /// <summary>Addresses of all loads that nobody released yet.</summary>
    public static IReadOnlyList<string> Unreleased => Own.Unreleased;

    private static AssetStore Own => Game.Current.Single<AssetStore>();

    /// <summary>
    /// Kinds: Sprite, Texture, AudioClip, VideoClip, Font, TextAsset, and every class that <see cref="Register"/> was
    /// called with. An empty address means that there is no asset.
    /// </summary>
    public static AssetHandle<T> Load<T>(string address) where T : class => new(Own.Load(address, typeof(T)));

    public static AssetHandle<T> Load<T>(AssetReference reference) where T : class => Load<T>(reference.Address);

    public static bool Exists(string address) => Own.Exists(address);

    /// <summary>Names something that is made in code: a template, a table, a material.</summary>
    public static void Register(string address, object asset) => Own.Register(address, asset);

    /// <summary>
    /// Reads a catalog from an http address, from a file, or by its name in the shipped folder. Null when it can't be had.
    /// </summary>
    public static Task<Catalog?> LoadCatalog(string url, CancellationToken ct) => CatalogReader.Load(url, ct);

    /// <summary>Lets its addresses be found. Later ones are asked first.</summary>
    public static void Add(Catalog catalog) => Own.Add(catalog);

    /// <summary>What was loaded from it stays alive until it is released.</summary>
    public static void Remove(Catalog catalog) => Own.Remove(catalog);
}
