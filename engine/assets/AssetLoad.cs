namespace Zerin.Engine;

/// <summary>The shared side of all copies of a handle.</summary>
internal sealed class AssetLoad(string address)
{
    public string Address { get; } = address;
    public Task Done { get; set; } = Task.CompletedTask;
    public object? Asset { get; set; }
    public string? Error { get; set; }
    public bool IsReleased { get; private set; }

    public void Release() => IsReleased = true;
}
