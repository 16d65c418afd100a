using Zerin.Engine;

namespace Zerin.AssetManagement;

/// <summary>Loads and releases single assets, and builds their addresses.</summary>
public static class AddressableHelpers
{
    public static bool IsValidAssetReference(AssetReference? reference) => reference is { IsEmpty: false };

    /// <summary>The caller owns the handle. It is empty after a failure, which is logged.</summary>
    public static async Task<AssetHandle<T>> GetAssetByAddress<T>(string address, Action<string>? onFailure = null) where T : class
    {
        var handle = Assets.Load<T>(address);
        if (await handle is not null)
        {
            return handle;
        }

        Log.Error($"GetAssetByAddress: Failed to load key '{address}'");
        handle.Release();
        onFailure?.Invoke(address);
        return default;
    }

    public static async Task<AssetHandle<T>> GetAssetByReference<T>(AssetReference reference, Action? onFailure = null) where T : class
    {
        var handle = Assets.Load<T>(reference);
        if (await handle is not null)
        {
            return handle;
        }

        Log.Error($"GetAssetByReference: Failed to load asset reference '{reference.Address}'");
        handle.Release();
        onFailure?.Invoke();
        return default;
    }

    /// <summary>A template for the scene that is up now. Who has left it before the template comes gets and keeps nothing.</summary>
    /// <exception cref="InvalidOperationException">There is no such template.</exception>
    public static async Task<AssetHandle<NodeTemplate>> GetTemplateForScene(AssetReference reference)
    {
        var (scene, run) = (Scene.Active, Application.RunToken);
        var handle = await GetAssetByReference<NodeTemplate>(reference);
        if (scene != Scene.Active || run.IsCancellationRequested)
        {
            handle.Release();
            throw new OperationCanceledException($"The scene that wanted '{reference.Address}' is gone.");
        }

        return handle.Result is null ? throw new InvalidOperationException($"The template '{reference.Address}' is missing.") : handle;
    }

    /// <summary>Joins the parts with "_".</summary>
    public static string CreateAddressPath(params IReadOnlyList<string?> keys) => keys.Count > 0
        ? string.Join('_', keys)
        : throw new ArgumentException("An address needs at least one part.", nameof(keys));

    /// <summary>The name of the last folder or file, up to the first dot of the whole path.</summary>
    public static string? GetAssetNameFromPath(string? path) => path?.Split('.')[0].Split('/')[^1];

    public static bool IsValidHandle<T>(AssetHandle<T> handle) where T : class => handle.IsValid;

    public static T? GetAssetFromHandle<T>(AssetHandle<T> handle) where T : class => handle.Result;

    public static void ReleaseIfValid<T>(AssetHandle<T> handle) where T : class => handle.Release();

    public static void ReleaseAll<T>(IReadOnlyList<AssetHandle<T>> handleList) where T : class
    {
        foreach (var handle in handleList)
        {
            handle.Release();
        }
    }

    public static void ReleaseAllInstances(IReadOnlyList<Node> instanceList)
    {
        foreach (var instance in instanceList)
        {
            instance.Destroy();
        }
    }
}
