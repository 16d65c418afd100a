/*
 * Resolves addresses to registered objects or catalog files and counts who holds each loaded file.
 * Load starts Fill, which takes a SharedAsset through Hold; releasing the load leads through LetGo
 * to Forget, at once for a failed asset and after a wait for others. One SharedAsset serves all
 * loads with the same catalog url, address and kind. Each Hold needs one LetGo, and a sprite's
 * hold on its texture ends only when the sprite is forgotten.
 */
namespace Zerin.Engine;

/// <summary>
/// Knows all catalogs and everything that is loaded. Each asset is in memory once, however many hold it, and goes a
/// little after the last one let go: the next scene often asks for the same.
/// </summary>
internal sealed class AssetStore : IDisposable
{
    private const int KeepUnusedMs = 2000;

    private readonly Dictionary<string, object> _registered = [];
    private readonly List<Catalog> _catalogs = [];
    private readonly Dictionary<(string Place, Type Kind), SharedAsset> _shared = [];
    private readonly List<AssetLoad> _held = [];
    private bool _isDisposed;

    public AssetStore()
    {
        foreach (var shipped in CatalogReader.ReadShipped())
        {
            Add(shipped);
        }
    }

    public IReadOnlyList<string> Unreleased => _held.Select(static load => load.Address).ToArray();

    public void Register(string address, object asset) => _registered[address] = asset;

    /// <summary>
    /// The newest goes to the front, where Find looks first, so it hides equal addresses in older
    /// catalogs.
    /// </summary>
    public void Add(Catalog catalog) => _catalogs.Insert(0, catalog);

    public void Remove(Catalog catalog) => _catalogs.Remove(catalog);

    public bool Exists(string address) => _registered.ContainsKey(address) || Find(address) is not null;

    /// <summary>Null for what no catalog names.</summary>
    public string? PlaceOf(string address) => Find(address) is { } catalog ? AssetFile.Beside(catalog.Url, catalog.Assets[address].File) : null;

    public AssetLoad? Load(string address, Type kind)
    {
        if (string.IsNullOrEmpty(address))
        {
            return null;
        }

        var load = new AssetLoad(address, Release);
        if (!Game.Current.HasQuit)
        {
            _held.Add(load); // Afterwards nobody is left to release anything.
        }

        // Fill runs up to its first wait before this returns, so Shared is already set when a
        // caller can release the load.
        load.Done = Fill(load, kind);
        return load;
    }

    /// <summary>Takes hold of an asset; <see cref="LetGo"/> has to follow.</summary>
    public SharedAsset Hold(Catalog catalog, string address, Type kind)
    {
        var key = ($"{catalog.Url}#{address}", kind);
        if (!_shared.TryGetValue(key, out var shared))
        {
            // The entry exists before its real task, because the reader writes Source into it;
            // Read's task then replaces this failed one.
            shared = new SharedAsset(key) { Asset = Task.FromException<object>(new InvalidOperationException("Not begun.")) };
            _shared[key] = shared;
            shared.Asset = new AssetReader(this, catalog, address, shared).Read(kind);
        }

        shared.HolderCount++;
        return shared;
    }

    public void LetGo(SharedAsset shared)
    {
        shared.HolderCount--;
        if (shared.HolderCount > 0 || _isDisposed)
        {
            return;
        }

        // A failed one goes at once, so the next load tries the file again instead of getting the
        // old failure.
        if (shared.Asset.IsFaulted)
        {
            Forget(shared);
        }
        else
        {
            Loop.Forget(ForgetLater(shared));
        }
    }

    public void Dispose()
    {
        // Set first, so that LetGo inside Forget starts no new wait; textures get their own turn
        // in the loop below, which runs over a copy because Forget removes entries.
        _isDisposed = true;
        foreach (var shared in _shared.Values.ToArray())
        {
            Forget(shared);
        }
    }

    private Catalog? Find(string address) => _catalogs.Find(catalog => catalog.Assets.ContainsKey(address));

    private async Task Fill(AssetLoad load, Type kind)
    {
        var address = load.Address;
        // Registered objects win over catalogs. They have no Shared, so a release never disposes
        // them.
        if (_registered.TryGetValue(address, out var made))
        {
            await Loop.NextFrame(CancellationToken.None);
            if (kind.IsInstanceOfType(made))
            {
                load.Asset = made;
                return;
            }

            Fail(load, $"it is a {made.GetType().Name}, not a {kind.Name}");
            return;
        }

        if (Find(address) is not { } catalog)
        {
            await Loop.NextFrame(CancellationToken.None);
            Fail(load, "no catalog names it");
            return;
        }

        load.Shared = Hold(catalog, address, kind);
        try
        {
            await Loop.NextFrame(CancellationToken.None);
            load.Asset = await load.Shared.Asset;
        }
        catch (AssetException e)
        {
            Fail(load, e.Message);
        }
    }

    private static void Fail(AssetLoad load, string reason)
    {
        load.Error = reason;
        Log.Error($"Asset '{load.Address}' can't be loaded: {reason}. Nothing takes its place.");
        load.Release();
    }

    private void Release(AssetLoad load)
    {
        _held.Remove(load);
        if (load.Shared is not null)
        {
            LetGo(load.Shared);
        }
    }

    private async Task ForgetLater(SharedAsset shared)
    {
        // A sprite released at 0 ms goes at about 2000; only then is its texture let go, which
        // stays until about 4000 if nobody else holds it.
        await Loop.Delay(KeepUnusedMs, CancellationToken.None);
        await Loop.Until(() => shared.Asset.IsCompleted, CancellationToken.None);
        // Someone may have taken hold again during the waits.
        if (shared.HolderCount == 0)
        {
            Forget(shared);
        }
    }

    private void Forget(SharedAsset shared)
    {
        // Waits can overlap: a later one may find its entry gone, or a newer one under the same
        // key, which must stay.
        if (_shared.GetValueOrDefault(shared.Key) != shared)
        {
            return;
        }

        _shared.Remove(shared.Key);

        if (shared.Asset.IsCompletedSuccessfully)
        {
#pragma warning disable RS0030 // It has ended.
            (shared.Asset.Result as IDisposable)?.Dispose();
#pragma warning restore RS0030
        }

        if (shared.Source is not null)
        {
            LetGo(shared.Source);
        }
    }
}
