using Zerin.Engine;

namespace App.Shared.SkeletonAssets.Scripts;

/// <summary>Everything that one character is made of. Owns its handles.</summary>
public sealed class SkeletonAssetsObject
{
    public AssetHandle<TextAsset> SkeletonHandle { get; set; }
    public AssetHandle<TextAsset> AtlasHandle { get; set; }

    /// <summary>In the order of the atlas's pages.</summary>
    public IReadOnlyList<AssetHandle<Texture>> TextureHandles { get; set; } = [];
    public AssetHandle<Material> MaterialHandle { get; set; }

    /// <summary>A template whose place and size the character takes over. Empty for none.</summary>
    public AssetHandle<NodeTemplate> TransformHandle { get; set; }

    public void Destroy()
    {
        SkeletonHandle.Release();
        AtlasHandle.Release();
        foreach (var texture in TextureHandles)
        {
            texture.Release();
        }

        MaterialHandle.Release();
        TransformHandle.Release();
    }
}
