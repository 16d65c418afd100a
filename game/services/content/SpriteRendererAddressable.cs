using App.Services.Content;
using Zerin.Engine;

namespace Zerin.AssetManagement;

/// <summary>Fills the sprite renderer beside it.</summary>
public sealed class SpriteRendererAddressable : AddressablePicture
{
    protected override void Show(Sprite sprite) => Node.Need<SpriteRenderer>().Sprite = sprite;
}
