using System.Numerics;

namespace Zerin.Engine;

/// <summary>What happened to a node under the pointer. Places are pixels of the virtual screen.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the step before.</summary>
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The game's time at which the finger went away from there; null while it stays.</summary>
    public double? MoveTime { get; internal set; }

    /// <summary>The node that was told of the press.</summary>
    public Node? Pressed { get; internal set; }
    public Node? Dragged { get; internal set; }

    /// <summary>A drag is under way. A click that comes with it ended a drag on the same node.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>
    /// The finger drags something else than what it pressed, a list for example, or was taken for a resting one. No click
    /// follows, and a release that is told to the pressed node is no tap.
    /// </summary>
    public bool IsTakenOver { get; internal set; }

    /// <summary>Turns of the wheel: y above 0 away from the player.</summary>
    public Vector2 Wheel { get; internal set; }
}
