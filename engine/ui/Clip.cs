using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// On a canvas: cuts off everything below its node at the node's box, with round corners if wanted. In the world it cuts those
/// renderers that name it as their <see cref="Renderer.Mask"/>.
/// </summary>
public sealed class Clip : Component
{
    public float Radius { get; set => Picture.Set(ref field, value); }

    /// <summary>Its box on a surface. A plain node has none, and shows nothing.</summary>
    internal ClipShape On(in Matrix3x2 toSurface) => new(Outline.ToSkia(Node is UiNode node ? node.Box : default), Radius, Node.ToWorld * toSurface);
}
