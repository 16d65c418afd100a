namespace Zerin.Engine;

/// <summary>An asset in memory, for all who hold it.</summary>
internal sealed class SharedAsset((string Place, Type Kind) key)
{
    public (string Place, Type Kind) Key { get; } = key;

    /// <summary>Fails when the asset can't be had.</summary>
    public required Task<object> Asset { get; set; }
    public int HolderCount { get; set; }

    /// <summary>What it is made from: a sprite holds its texture.</summary>
    public SharedAsset? Source { get; set; }
}
