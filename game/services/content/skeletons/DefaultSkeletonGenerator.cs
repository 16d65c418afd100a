/*
 * Turns loaded assets into a figure on a node of its own. The overload that takes handles checks
 * the required parts and makes a temporary node from the optional template; the other builds the
 * skeleton data and copies scale and position from that node. The handles stay with the caller.
 */
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace App.Shared.SkeletonAssets.Scripts;

/// <summary>Makes characters that move. Each stands on a new node of the scene.</summary>
public sealed class DefaultSkeletonGenerator
{
    /// <summary>Fails with a sentence that names the part that is missing.</summary>
    public Skeleton CreateSkeletonObject(SkeletonAssetsObject assets)
    {
        var placement = assets.TransformHandle.Result?.Instantiate();
        try
        {
            return CreateSkeletonObject(
                Need(assets.SkeletonHandle, "skeleton"),
                Need(assets.AtlasHandle, "atlas"),
                [.. assets.TextureHandles.Select(static texture => Need(texture, "texture"))],
                Need(assets.MaterialHandle, "material"),
                placement);
        }
        finally
        {
            // Need may throw while the arguments are evaluated, so the temporary node is destroyed
            // here on failure as well as after its values were copied.
            placement?.Destroy();
        }
    }

    public Skeleton CreateSkeletonObject(
        TextAsset skeleton, TextAsset atlas, IReadOnlyList<Texture> textures, Material material, Node? loadedTransform)
    {
        // Textures are matched to the atlas's page names by position, and the longer list is cut:
        // two pages and three textures give two entries.
        var data = SkeletonData.Build(skeleton.Name, atlas.Text, ByPage(atlas, textures), skeleton.Text);
        var figure = new Skeleton { Data = data, Material = material };
        var node = new Node(skeleton.Name, figure);
        node.SetParent(null);
        if (loadedTransform is not null)
        {
            node.Scale = loadedTransform.Scale;
            node.Position = loadedTransform.Position;
        }

        return figure;
    }

    private static T Need<T>(AssetHandle<T> part, string name) where T : class =>
        part.Result ?? throw new InvalidOperationException($"The character has no {name}: '{part.Address}' is not loaded.");

    // An atlas of drawings has no pages.
    private static Dictionary<string, Texture> ByPage(TextAsset atlas, IReadOnlyList<Texture> textures) =>
        (JObject.Parse(atlas.Text)["pages"] as JObject ?? [])
        .Properties()
        .Zip(textures)
        .ToDictionary(static pair => pair.First.Name, static pair => pair.Second);
}
