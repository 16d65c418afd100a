namespace Zerin.Engine;

/// <summary>
/// Bones, slots, skins and animations as read from their text, with the pictures they use. docs/skeletons.md describes
/// both texts.
/// </summary>
public sealed class SkeletonData
{
    internal const string DefaultSkin = "default";

    internal SkeletonData(string name, float scale, IReadOnlyList<SkeletonBone> bones, IReadOnlyList<SkeletonSlot> slots) =>
        (Name, Scale, Bones, Slots) = (name, scale, bones, slots);

    public IReadOnlyList<string> AnimationNames => [.. Animations.Keys];
    public IReadOnlyList<string> SkinNames => [.. Skins.Keys];

    public string Name { get; }
    internal float Scale { get; }
    internal IReadOnlyList<SkeletonBone> Bones { get; }
    internal IReadOnlyList<SkeletonSlot> Slots { get; }

    /// <summary>By name of the skin, then number of the slot and name of the picture.</summary>
    internal IReadOnlyDictionary<string, Dictionary<(int Slot, string Picture), SkeletonPart>> Skins { get; init; } =
        new Dictionary<string, Dictionary<(int Slot, string Picture), SkeletonPart>>();

    internal IReadOnlyDictionary<string, SkeletonAnimation> Animations { get; init; } = new Dictionary<string, SkeletonAnimation>();

    /// <summary>
    /// Builds the data. Pages of the atlas are found by name among the textures and may be missing. Errors name the
    /// asset. At scale 1 a pixel of the pictures is one of the world's 100 pixels a unit.
    /// </summary>
    public static SkeletonData Build(
        string name, string atlasText, IReadOnlyDictionary<string, Texture> textures, string skeletonText, float scale = 1) =>
        Build(name, SkeletonAtlas.Read(name, atlasText, textures), skeletonText, scale);

    /// <summary>Builds the data with pictures from elsewhere, by the names of their regions.</summary>
    public static SkeletonData Build(
        string name, IReadOnlyDictionary<string, Sprite> pictures, string skeletonText, float scale = 1) =>
        new SkeletonReader(name, pictures).Read(skeletonText, scale);

    /// <summary>What the skin shows there, or what the default one does.</summary>
    internal SkeletonPart? FindPart(string skin, int slot, string picture) =>
        Skins[skin].GetValueOrDefault((slot, picture)) ??
        Skins.GetValueOrDefault(DefaultSkin)?.GetValueOrDefault((slot, picture));
}
