using System.Numerics;

namespace Zerin.Engine;

/// <summary>A shape in the world that can be touched. Among several the one nearest to the camera gets the pointer.</summary>
public abstract class Collider : Component
{
    /// <summary>Of its centre from the node, in units.</summary>
    public Vector2 Offset { get; set => Picture.Set(ref field, value); }

    /// <summary>Its extent in the world.</summary>
    public Rect Bounds => Shape.Bounds;

    internal abstract ColliderShape Shape { get; }

    public virtual bool Contains(Vector2 worldPoint) => Shape.Contains(worldPoint);

    protected internal override void OnEnable() => Game.Current.Pointers.Targets.Colliders.Add(this);

    protected internal override void OnDisable() => Game.Current.Pointers.Targets.Colliders.Remove(this);
}
