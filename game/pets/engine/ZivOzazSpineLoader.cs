using System.Numerics;
using App.Utilities;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine;

/// <summary>Loads kinds and coats, keeps them as long as the park is open, and puts pets into the scene.</summary>
public sealed class ZivOzazSpineLoader
{
    private const string BaseMaterialAddress = "zivozaz_material";
    private const int PetOrder = 10;

    private readonly Dictionary<string, PetAddressable> _loadedPets = [];
    private AssetHandle<Material> _baseMaterial;
    private Skeleton? _skeletonAnimation;

    public async Task LoadBaseMaterial() => _baseMaterial = await AddressableHelpers.GetAssetByAddress<Material>(BaseMaterialAddress);

    public bool IsPetLoaded(string pet) => _loadedPets.ContainsKey(pet);

    public bool IsPetColorLoaded(string pet, string color) => _loadedPets.TryGetValue(pet, out var loaded) && loaded.LoadedColorDict.ContainsKey(color);

    public async Task LoadPet(string pet)
    {
        if (IsPetLoaded(pet))
        {
            DebugHelpers.Error("Attempting to load a pet already in memory");
            return;
        }

        await InitializePet(pet);
    }

    public async Task InitializePet(string pet)
    {
        var loaded = new PetAddressable(pet);
        await loaded.LoadAtlas();
        await loaded.LoadSkeleton();
        await loaded.LoadTransform();
        _loadedPets[pet] = loaded;
    }

    public async Task<PetColor?> LoadPetColor(string pet, string color)
    {
        if (!IsPetLoaded(pet))
        {
            DebugHelpers.Error("Attempting to load pet color without having loaded pet first");
            return null;
        }

        if (IsPetColorLoaded(pet, color))
        {
            DebugHelpers.Error("Attempting to load pet color already in memory");
            return null;
        }

        return await _loadedPets[pet].LoadColor(color);
    }

    /// <summary>For the first pet of a visit.</summary>
    public async Task<Node> LoadPetAndReturnPetObject(string pet, string color)
    {
        if (!_baseMaterial.IsValid)
        {
            await LoadBaseMaterial();
        }

        await LoadPet(pet);
        await LoadPetColor(pet, color);
        return CreateSkeletonObject(pet, color);
    }

    public Node? CreatePetObject(string pet, string color)
    {
        if (!IsPetColorLoaded(pet, color))
        {
            DebugHelpers.Error($"The pet '{pet}' or its color '{color}' has not been loaded");
            return null;
        }

        return CreateSkeletonObject(pet, color);
    }

    public Skeleton InitializeSkeletonAnimationObject(SkeletonData skeletonDataAsset) =>
        new() { Data = skeletonDataAsset, Material = _baseMaterial.Result ?? new Material(), Order = PetOrder };

    public Node CreateSkeletonObject(string pet, string color)
    {
        var loaded = _loadedPets[pet];
        _skeletonAnimation = InitializeSkeletonAnimationObject(loaded.CreateSkeletonDataAsset());
        var node = new Node("Pet", _skeletonAnimation);
        node.SetParent(null);
        if (loaded.SkeletonDataAsset!.SkinNames.Contains(color)) // Was just built.
        {
            _skeletonAnimation.SetSkin(color);
        }

        _skeletonAnimation.SlotsToSetupPose();
        _skeletonAnimation.Set(0, PetAnimationStates.Idle1, loop: true);
        Place(node, loaded.LoadedTransform.Result);
        return node;
    }

    public void UnloadPet(string pet)
    {
        if (_loadedPets.Remove(pet, out var loaded))
        {
            loaded.UnloadAll();
        }
    }

    public void UnloadPetColor(string pet, string color) => _loadedPets.GetValueOrDefault(pet)?.UnloadColor(color);

    public void UnloadAll()
    {
        foreach (var pet in _loadedPets.Keys.ToArray())
        {
            UnloadPet(pet);
        }
    }

    public void Dispose()
    {
        AddressableHelpers.ReleaseIfValid(_baseMaterial);
        UnloadAll();
    }

    /// <summary>Wide screens have less height for the pet.</summary>
    private static void Place(Node node, NodeTemplate? template)
    {
        var (scale, place) = (Vector2.One, Vector3.Zero);
        if (template?.Instantiate() is { } model)
        {
            (scale, place) = (model.Scale, model.LocalPosition);
            model.Destroy();
        }

        var (factor, lift) = GuiUtilities.GetAspect() switch
        {
            GuiUtilities.AspectRatio.ASPECT_16x9 or GuiUtilities.AspectRatio.ASPECT_16x10 => (0.9f, 0.3f),
            GuiUtilities.AspectRatio.ASPECT_21x9 => (0.8f, 0.97f),
            _ => (1f, 0f),
        };
        node.Scale = scale * factor;
        node.LocalPosition = place with { Y = place.Y + lift };
    }
}
