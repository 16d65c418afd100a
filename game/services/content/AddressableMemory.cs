using App.Services.Content;
using Zerin.Engine;

namespace Zerin.AssetManagement;

/// <summary>
/// Keeps a known number of like assets and releases them together. Slots fill in the order in which the loads end: an
/// index says nothing about the order of the requests. Where neither number nor kind is fixed, <see cref="LoadedAssets"/>
/// does the same.
/// </summary>
public sealed class AddressableMemory<T>(int size) : IDisposable where T : class
{
    private readonly AssetHandle<T>[] _handleList = new AssetHandle<T>[size];
    // Grows when everything is released: a load that began before must not fill a slot any more.
    private int _run;

    public int Length => _handleList.Length;

    public T? Get(int index) => _handleList[index].Result;

    public Task<T?> GetAssetByAddress(string address) => Keep(AddressableHelpers.GetAssetByAddress<T>(address));

    public Task<T?> GetAssetByReference(AssetReference reference) =>
        Keep(AddressableHelpers.GetAssetByReference<T>(reference));

    /// <summary>Empties every slot that holds the asset.</summary>
    public void Release(T obj)
    {
        for (var i = 0; i < Length; i++)
        {
            if (obj.Equals(Get(i)))
            {
                Empty(i);
            }
        }
    }

    public void ReleaseAll()
    {
        _run++;
        for (var i = 0; i < Length; i++)
        {
            Empty(i);
        }
    }

    public void Dispose() => ReleaseAll();

    private void Empty(int index)
    {
        _handleList[index].Release();
        _handleList[index] = default;
    }

    private async Task<T?> Keep(Task<AssetHandle<T>> load)
    {
        var run = _run;
        var handle = await load;
        if (!handle.IsValid || run != _run)
        {
            handle.Release();
            return null;
        }

        var free = Array.FindIndex(_handleList, static slot => !slot.IsValid);
        if (free < 0)
        {
            Log.Error($"All {Length} slots are taken, and '{handle.Address}' is given back. Make a larger store.");
            handle.Release();
            return null;
        }

        _handleList[free] = handle;
        return handle.Result;
    }
}
