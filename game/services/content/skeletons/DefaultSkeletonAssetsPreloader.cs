/*
 * Forwards each request to AddressableHelpers with the asset type fixed and keeps nothing, so
 * whoever receives a handle has to release it, for instance through SkeletonAssetsObject.Destroy.
 */
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.Shared.SkeletonAssets.Scripts;

public sealed class DefaultSkeletonAssetsPreloader : ISkeletonAssetsPreloader
{
    public Task<AssetHandle<TextAsset>> DownloadTextAssetByAddress(string textAddress) =>
        AddressableHelpers.GetAssetByAddress<TextAsset>(textAddress);

    public Task<AssetHandle<Texture>> DownloadTexture2DByAddress(string textureAddress) =>
        AddressableHelpers.GetAssetByAddress<Texture>(textureAddress);

    public Task<AssetHandle<Material>> DownloadMaterialByReference(AssetReference materialReference) =>
        AddressableHelpers.GetAssetByReference<Material>(materialReference);

    public Task<AssetHandle<Material>> DownloadMaterialByAddress(string materialAddress) =>
        AddressableHelpers.GetAssetByAddress<Material>(materialAddress);

    /// <summary>
    /// Yields the template, not a node: DefaultSkeletonGenerator makes a short-lived node from it
    /// to read scale and position.
    /// </summary>
    public Task<AssetHandle<NodeTemplate>> DownloadTransformByAddress(string transformAddress) =>
        AddressableHelpers.GetAssetByAddress<NodeTemplate>(transformAddress);
}
