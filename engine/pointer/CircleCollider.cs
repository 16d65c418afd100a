using System.Numerics;

namespace Zerin.Engine;

public sealed class CircleCollider : Collider
{
    /// <summary>In units.</summary>
    public float Radius { get; set; } = 0.5f;

    public override Rect Bounds => throw new NotImplementedException();

    public override bool Contains(Vector2 worldPoint) => throw new NotImplementedException();
}
