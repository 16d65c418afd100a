using System.Numerics;

namespace Zerin.Engine;

public sealed class CircleCollider : Collider
{
    /// <summary>In units. The node's larger scale counts.</summary>
    public float Radius { get; set => Picture.Set(ref field, value); } = 0.5f;

    internal override ColliderShape Shape
    {
        get
        {
            var scale = Vector2.Abs(Node.WorldScale);
            return ColliderShape.Circle(Node.LocalToWorld(Offset), Radius * MathF.Max(scale.X, scale.Y));
        }
    }
}
