/*
 * Puts the sprite that AddressablePicture loads into the Image on the same node.
 */
using App.Services.Content;
using Zerin.Engine;

namespace Zerin.AssetManagement;

/// <summary>Fills the image beside it.</summary>
public sealed class ImageAddressable : AddressablePicture
{
    protected override void Show(Sprite sprite) => Node.Need<Image>().Sprite = sprite;
}
