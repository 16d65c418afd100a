using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.TutorialSequencer.Scripts.Components.TutorialSequenceComponents;

/// <summary>Whether what was just dropped lies where it belongs.</summary>
public delegate bool IsValidDropPointDelegate();

/// <summary>A gesture that a hand shows.</summary>
public abstract class GuideAction
{
    /// <summary>Where the hand appears, in the world.</summary>
    public Vector3 GuideEnter { get; set; }

    /// <summary>How it is held, in degrees.</summary>
    public float GuideAngle { get; set; }
}

public sealed class TapAction : GuideAction
{
    public required Node TapObject { get; init; }

    /// <summary>Where the hand touches it, from its own point, in units of the world.</summary>
    public Vector3 Grip { get; init; }

    /// <summary>A quick child may have done it before the guide asks for it.</summary>
    public Func<bool> IsDone { get; init; } = static () => false;
}

public sealed class DragAction : GuideAction
{
    public required Vector3 StartLocation { get; set; }

    public Vector3 EndLocation { get; set; }

    public required Node ObjectToDrag { get; init; }

    public IsValidDropPointDelegate IsValidDropSpot { get; set; } = static () => true;

    /// <summary>Where the copy is drawn that the hand carries.</summary>
    public string GhostObjectLayer { get; set; } = Layers.Foreground;
}
