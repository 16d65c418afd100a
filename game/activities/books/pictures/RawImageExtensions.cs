using System.Numerics;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Extensions;

public static class RawImageExtensions
{
    /// <summary>Gives an image on a canvas the shape of its picture, as large as that fits into the box it had.</summary>
    /// <param name="padding">The share of the box that stays free.</param>
    /// <returns>The new size; nothing where there is no picture.</returns>
    public static Vector2 SizeToParent(this Image image, float padding = 0)
    {
        var node = (UiNode)image.Node;
        var picture = image.Sprite?.Size ?? (image.Texture is { } texture ? new(texture.Width, texture.Height) : Vector2.Zero);
        var size = Vector2.Zero;
        if (picture != Vector2.Zero)
        {
            var isOnItsSide = MathF.Abs(MathF.Round(node.Angle) % 180) == 90;
            var room = (1 - padding) * (isOnItsSide ? new(node.BoxSize.Y, node.BoxSize.X) : node.BoxSize);
            size = picture * MathF.Min(room.X / picture.X, room.Y / picture.Y);
        }

        node.Size += size - node.BoxSize; // The anchors may stretch it.
        return node.BoxSize;
    }
}
