/*
 * Gives callers a typed view of one AssetLoad, which holds the state that all copies share.
 * Awaiting a copy waits for the load's Done and then reads Result. Releasing through one copy
 * makes Result null in every other.
 */
using System.Runtime.CompilerServices;

namespace Zerin.Engine;

/// <summary>One load. Awaiting it gives the asset, or null. All copies share one release; the default is empty.</summary>
public readonly struct AssetHandle<T> : IEquatable<AssetHandle<T>> where T : class
{
    private readonly AssetLoad? _load;

    internal AssetHandle(AssetLoad? load) => _load = load;

    /// <summary>
    /// True while the load is still running, too; a failure or a release ends it.
    /// </summary>
    public bool IsValid => _load is { IsReleased: false, Error: null };
    public bool IsDone => _load?.Done.IsCompleted ?? true;
    public bool Succeeded => Result is not null;
    public T? Result => _load is { IsReleased: false, Done.IsCompletedSuccessfully: true } ? _load.Asset as T : null;
    public string Address => _load?.Address ?? "";
    public string Error => _load?.Error ?? "";

    public void Release() => _load?.Release();

    public async Task<T?> Wait()
    {
        if (_load is not null)
        {
            await _load.Done;
        }

        return Result;
    }

    public TaskAwaiter<T?> GetAwaiter() => Wait().GetAwaiter();

    /// <summary>
    /// Compares the load itself, so two loads of one address give unequal handles.
    /// </summary>
    public bool Equals(AssetHandle<T> other) => _load == other._load;

    public override bool Equals(object? obj) => obj is AssetHandle<T> other && Equals(other);

    public override int GetHashCode() => _load?.GetHashCode() ?? 0;

    public static bool operator ==(AssetHandle<T> left, AssetHandle<T> right) => left.Equals(right);

    public static bool operator !=(AssetHandle<T> left, AssetHandle<T> right) => !left.Equals(right);
}
