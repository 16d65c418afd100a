using System.Numerics;

namespace Zerin.Engine;

/// <summary>Moves its node evenly. Nothing stops it, and nothing pulls it down.</summary>
public sealed class MovingBody : Component
{
    /// <summary>In units a second.</summary>
    public Vector2 Velocity { get; set; }

    protected internal override void OnFixedUpdate()
    {
        if (Velocity != default)
        {
            Node.Position += new Vector3(Velocity * Time.DeltaTime, 0);
        }
    }
}
