using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine.AdoptionCenter;

/// <summary>The pictures of the pets that wait, in the order of their list.</summary>
public sealed class ZivOzazAdoptionSpriteReferences
{
    private IReadOnlyList<AssetHandle<Sprite>> _petSprites = [];

    public IReadOnlyList<AssetHandle<Sprite>> PetSprites => _petSprites;

    public void AddPetSprites(IReadOnlyList<AssetHandle<Sprite>> petSprites) => _petSprites = petSprites;

    public void ReleaseSpriteReferences() => AddressableHelpers.ReleaseAll(_petSprites);
}
