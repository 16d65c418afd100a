namespace Zerin.Engine;

/// <summary>Names an asset in code. The empty one means that there is none.</summary>
public readonly record struct AssetReference(string Address)
{
    public bool IsEmpty => string.IsNullOrEmpty(Address);

    public static implicit operator AssetReference(string address) => new(address);
}
