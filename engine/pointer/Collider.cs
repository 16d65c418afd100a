using System.Numerics;

namespace Zerin.Engine;

/// <summary>A shape in the world that can be touched. Among several the one nearest to the camera gets the pointer.</summary>
public abstract class Collider : Component
{
    public Vector2 Offset { get; set; }

    /// <summary>Its extent in the world.</summary>
    public abstract Rect Bounds { get; }

    public abstract bool Contains(Vector2 worldPoint);
}
