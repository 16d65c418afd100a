using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A wish for where the main camera should look. The highest priority wins, among equals the latest set; changes
/// blend. The camera moves in the late update.
/// </summary>
public sealed class VirtualCamera : Component
{
    /// <summary>Seconds that the change between two virtual cameras takes; 0 cuts.</summary>
    public static float BlendTime { get; set; } = 0.5f;

    public int Priority { get; set; }

    /// <summary>Followed while set; else the camera stands at its own node.</summary>
    public Node? Follow { get; set; }

    public Vector2 FramingOffset { get; set; }

    /// <summary>Seconds it takes to catch up with what it follows, for each axis.</summary>
    public Vector2 Damping { get; set; }

    /// <summary>Where the edges of the view may not pass.</summary>
    public Rect? Limits { get; set; }

    public float? OrthographicSize { get; set; }
}
