namespace Zerin.Engine;

/// <summary>The shared side of all copies of a handle.</summary>
internal sealed class AssetLoad(string address, Action<AssetLoad> release)
{
    public string Address { get; } = address;

    /// <summary>Ends in every case and never fails.</summary>
    public Task Done { get; set; } = Task.CompletedTask;
    public object? Asset { get; set; }
    public string? Error { get; set; }

    /// <summary>Null for what was registered.</summary>
    public SharedAsset? Shared { get; set; }
    public bool IsReleased { get; private set; }

    public void Release()
    {
        if (!IsReleased)
        {
            IsReleased = true;
            release(this);
        }
    }
}
