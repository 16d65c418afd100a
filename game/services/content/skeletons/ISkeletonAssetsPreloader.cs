using Zerin.Engine;

namespace App.Shared.SkeletonAssets.Scripts;

/// <summary>Loads the parts of characters. A part that can't be had is an empty handle.</summary>
public interface ISkeletonAssetsPreloader
{
    Task<AssetHandle<TextAsset>> DownloadTextAssetByAddress(string textAddress);

    Task<AssetHandle<Texture>> DownloadTexture2DByAddress(string textureAddress);

    Task<AssetHandle<Material>> DownloadMaterialByReference(AssetReference materialReference);

    Task<AssetHandle<Material>> DownloadMaterialByAddress(string materialAddress);

    Task<AssetHandle<NodeTemplate>> DownloadTransformByAddress(string transformAddress);
}
