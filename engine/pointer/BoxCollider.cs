using System.Numerics;

namespace Zerin.Engine;

public sealed class BoxCollider : Collider
{
    /// <summary>In units.</summary>
    public Vector2 Size { get; set => Picture.Set(ref field, value); } = Vector2.One;

    internal override ColliderShape Shape => ColliderShape.Box(Rect.Around(Offset, Size), Node.ToWorld);

    /// <summary>Takes the place and size of what a renderer on this node shows now.</summary>
    public void FitTo(Renderer renderer)
    {
        var (extent, unit) = (renderer.Extent, 1 / renderer.PixelsPerUnit);
        Size = extent.Size * unit;
        Offset = extent.Centre * unit;
    }
}
