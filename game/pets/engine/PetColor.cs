using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine;

/// <summary>A coat of a kind of pet.</summary>
public sealed class PetColor(string color)
{
    public string Color => color;

    public AssetHandle<Texture> Texture { get; private set; }

    public async Task<AssetHandle<Texture>> LoadTexture(string pet)
    {
        if (!Texture.Succeeded)
        {
            Texture = await AddressableHelpers.GetAssetByAddress<Texture>(AddressableHelpers.CreateAddressPath("zivozaz", pet, Color));
        }

        return Texture;
    }

    public void Unload() => AddressableHelpers.ReleaseIfValid(Texture);
}
