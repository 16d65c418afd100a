using System.Numerics;

namespace Zerin.Engine;

/// <summary>Looks at the world from its node. Several cameras draw one after another, each its own layers.</summary>
public sealed class Camera : Component
{
    /// <summary>The enabled camera that is drawn first.</summary>
    public static Camera Main => throw new NotImplementedException();

    /// <summary>Half of the height it sees, in units.</summary>
    public float OrthographicSize { get; set; } = Screen.DefaultHeight / 200;

    /// <summary>Width divided by height.</summary>
    public float Aspect => Screen.Width / Screen.Height;

    /// <summary>Cameras with a higher number draw over those with a lower one.</summary>
    public int Order { get; set; }

    /// <summary>Node layers that it sees; empty sees all.</summary>
    public IReadOnlySet<string> Layers { get; set; } = new HashSet<string>();

    /// <summary>What it sees, in world units.</summary>
    public Rect View => throw new NotImplementedException();

    public Vector3 ScreenToWorld(Vector2 pixels, float depth = 0) => throw new NotImplementedException();

    public Vector2 WorldToScreen(Vector3 position) => throw new NotImplementedException();

    /// <summary>0 to 1 from the lower left corner of the view.</summary>
    public Vector2 WorldToViewport(Vector3 position) => throw new NotImplementedException();

    public Vector3 ViewportToWorld(Vector2 share, float depth = 0) => throw new NotImplementedException();
}
