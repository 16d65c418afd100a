using Zerin.Engine;

namespace App.Services.Content;

/// <summary>
/// Loads assets of all kinds and lets go of them together. What comes after that is let go of at once, and its flow ends.
/// </summary>
public sealed class LoadedAssets
{
    private readonly List<Action> _releases = [];
    private readonly Dictionary<string, object> _assets = [];
    private bool _isOver;

    /// <summary>Null for an empty address, and for an asset that is missing, which is logged.</summary>
    public async Task<T?> Load<T>(string? address, CancellationToken ct) where T : class
    {
        if (_isOver)
        {
            throw new OperationCanceledException($"Nobody waits for '{address}' any more.");
        }

        if (string.IsNullOrEmpty(address))
        {
            return null;
        }

        var handle = Assets.Load<T>(address);
        _releases.Add(handle.Release);
        var asset = await handle.Wait().WaitAsync(ct);
        if (_isOver)
        {
            throw new OperationCanceledException($"'{address}' came too late.");
        }

        if (asset is not null)
        {
            _assets[address] = asset;
        }

        return asset;
    }

    /// <summary>What was loaded before, at once. Null where it is missing.</summary>
    public T? Get<T>(string address) where T : class => _assets.GetValueOrDefault(address) as T;

    /// <summary>All at the same time, in the order of their addresses.</summary>
    public Task<T?[]> LoadAll<T>(IEnumerable<string?> addresses, CancellationToken ct) where T : class =>
        Task.WhenAll(addresses.Select(address => Load<T>(address, ct)));

    /// <summary>The same for what nobody can play without, such as the pictures that are asked for.</summary>
    /// <exception cref="InvalidOperationException">One of them is missing.</exception>
    public async Task NeedAll<T>(IEnumerable<string> addresses, CancellationToken ct) where T : class
    {
        var needed = addresses.Where(static address => address.Length > 0).Distinct().ToArray();
        await LoadAll<T>(needed, ct);
        if (Array.Find(needed, address => Get<T>(address) is null) is { } missing)
        {
            throw new InvalidOperationException($"'{missing}' is missing, and nothing can take its place.");
        }
    }

    public void Release()
    {
        _isOver = true;
        _releases.ForEach(static release => release());
        _releases.Clear();
        _assets.Clear();
    }
}
