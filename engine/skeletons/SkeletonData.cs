namespace Zerin.Engine;

/// <summary>Bones, slots, skins and animations as read from their text, with the pictures they use.</summary>
public sealed class SkeletonData
{
    private SkeletonData() { }

    public IReadOnlyList<string> AnimationNames => throw new NotImplementedException();

    /// <summary>
    /// Builds the data. Pages of the atlas are found by name among the textures and may be missing. Errors name the
    /// asset.
    /// </summary>
    public static SkeletonData Build(
        string name, string atlasText, IReadOnlyDictionary<string, Texture> textures, string skeletonText, float scale = 1) =>
        throw new NotImplementedException();
}
