namespace Zerin.Engine;

/// <summary>
/// Loads what the catalogs name. A load ends in a later step, a failed one is logged and gives an empty handle, and
/// every handle is released by whoever asked for it.
/// </summary>
public static class Assets
{
    /// <summary>
    /// Kinds: Sprite, Texture, AudioClip, VideoClip, Font, TextAsset, NodeTemplate, Material and any class that
    /// <see cref="Register"/> was called with.
    /// </summary>
    public static AssetHandle<T> Load<T>(string address) where T : class => throw new NotImplementedException();

    public static AssetHandle<T> Load<T>(AssetReference reference) where T : class => Load<T>(reference.Address);

    public static bool Exists(string address) => throw new NotImplementedException();

    /// <summary>Names something that is made in code: a template, a table, a material.</summary>
    public static void Register(string address, object asset) => throw new NotImplementedException();

    /// <summary>Reads a catalog. Null when it can't be had.</summary>
    public static Task<Catalog?> LoadCatalog(string url, CancellationToken ct) => throw new NotImplementedException();

    /// <summary>Lets its addresses be found. Later ones are asked first.</summary>
    public static void Add(Catalog catalog) => throw new NotImplementedException();

    /// <summary>What was loaded from it stays alive until it is released.</summary>
    public static void Remove(Catalog catalog) => throw new NotImplementedException();

    /// <summary>Addresses of all loads that nobody released yet.</summary>
    public static IReadOnlyList<string> Unreleased => throw new NotImplementedException();
}
