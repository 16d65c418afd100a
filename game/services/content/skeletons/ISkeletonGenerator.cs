using App.Shared.SkeletonAssets.Scripts;
using Zerin.Engine;

namespace App.Services.Content.Skeletons;

/// <summary>Makes characters that move. Each stands on a new node of the scene.</summary>
public interface ISkeletonGenerator
{
    /// <summary>Fails with a sentence that names the part that is missing.</summary>
    Skeleton CreateSkeletonObject(SkeletonAssetsObject assets);

    Skeleton CreateSkeletonObject(
        TextAsset skeleton, TextAsset atlas, IReadOnlyList<Texture> textures, Material material, Node? loadedTransform);
}
