using System.Numerics;

namespace Zerin.Engine;

/// <summary>What happened to a node under the pointer. Places are pixels of the virtual screen.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Real time of the press, as <see cref="Time.RealNow"/>.</summary>
    public double PressTime { get; internal set; }
    public Node? Pressed { get; internal set; }
    public Node? Dragged { get; internal set; }
    public bool IsDragging { get; internal set; }
}
