using Zerin.Engine;

namespace Zerin.AssetManagement;

/// <summary>Loads and releases assets for those who are handed their services.</summary>
public interface IAddressableInterface
{
    Task<AssetHandle<T>> GetAssetByAddress<T>(string address) where T : class;

    void ReleaseIfValid<T>(AssetHandle<T> resource) where T : class;
}
