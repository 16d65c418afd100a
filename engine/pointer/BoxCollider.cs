using System.Numerics;

namespace Zerin.Engine;

public sealed class BoxCollider : Collider
{
    /// <summary>In units.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    public override Rect Bounds => throw new NotImplementedException();

    public override bool Contains(Vector2 worldPoint) => throw new NotImplementedException();
}
