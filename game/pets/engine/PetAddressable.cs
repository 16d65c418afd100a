using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine;

/// <summary>A kind of pet with the coats that were loaded so far.</summary>
public sealed class PetAddressable(string pet)
{
    /// <summary>All kinds are drawn in one size, with their feet on one line.</summary>
    public const string Place = "zivozaz_transform";

    public string Pet => pet;

    public Dictionary<string, PetColor> LoadedColorDict { get; } = [];

    public AssetHandle<TextAsset> LoadedSkeleton { get; private set; }

    public AssetHandle<TextAsset> LoadedAtlas { get; private set; }

    public AssetHandle<NodeTemplate> LoadedTransform { get; private set; }

    public SkeletonData? SkeletonDataAsset { get; private set; }

    public IReadOnlyList<PetColor> LoadedColorList => [.. LoadedColorDict.Values];

    public IReadOnlyList<Texture> LoadedTextures => [.. LoadedColorList.Select(static color => color.Texture.Result).OfType<Texture>()];

    public async Task<AssetHandle<TextAsset>> LoadAtlas() => LoadedAtlas = await Load<TextAsset>("atlas");

    public async Task<AssetHandle<TextAsset>> LoadSkeleton() => LoadedSkeleton = await Load<TextAsset>("skeleton");

    public async Task<AssetHandle<NodeTemplate>> LoadTransform() => LoadedTransform = await AddressableHelpers.GetAssetByAddress<NodeTemplate>(Place);

    public async Task<PetColor> LoadColor(string color)
    {
        if (!LoadedColorDict.TryGetValue(color, out var loaded))
        {
            loaded = new PetColor(color);
            await loaded.LoadTexture(Pet);
            LoadedColorDict[color] = loaded;
        }

        return loaded;
    }

    public void UnloadColor(string color)
    {
        if (LoadedColorDict.Remove(color, out var loaded))
        {
            loaded.Unload();
        }
    }

    /// <summary>The pages of the atlas are called like the coats.</summary>
    public SkeletonData CreateSkeletonDataAsset() => SkeletonDataAsset = SkeletonData.Build(
        Pet,
        LoadedAtlas.Result?.Text ?? "{}",
        LoadedColorList.Where(static color => color.Texture.Succeeded).ToDictionary(static color => color.Color, static color => color.Texture.Result!), // Just asked.
        LoadedSkeleton.Result?.Text ?? throw new InvalidOperationException($"The pet '{Pet}' has no skeleton."));

    public void UnloadAll()
    {
        foreach (var color in LoadedColorList)
        {
            color.Unload();
        }

        LoadedColorDict.Clear();
        AddressableHelpers.ReleaseIfValid(LoadedSkeleton);
        AddressableHelpers.ReleaseIfValid(LoadedAtlas);
        AddressableHelpers.ReleaseIfValid(LoadedTransform);
    }

    private Task<AssetHandle<T>> Load<T>(string part) where T : class =>
        AddressableHelpers.GetAssetByAddress<T>(AddressableHelpers.CreateAddressPath("zivozaz", Pet, part));
}
