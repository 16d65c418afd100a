using System.Numerics;

namespace Zerin.Engine;

public sealed class BoxCollider : Collider
{
    /// <summary>In units.</summary>
    public Vector2 Size { get; set => Picture.Set(ref field, value); } = Vector2.One;

    public override Rect Bounds => Shape.Bounds;

    internal override ColliderShape Shape => ColliderShape.Box(Rect.Around(Offset, Size), Node.ToWorld);

    public override bool Contains(Vector2 worldPoint) => Shape.Contains(worldPoint);
}
