namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>Something happens when the character passes here: it climbs into a boat, or begins to swim.</summary>
public sealed class EventComponent : NodeComponent
{
    /// <summary>What happens on the way to the left.</summary>
    public Action? LeftEvents { get; init; }

    /// <summary>What happens on the way to the right.</summary>
    public Action? RightEvents { get; init; }

    /// <summary>Also counts when the path opens with the character already behind it.</summary>
    public bool FireOnStart { get; init; } = true;

    public override void OnTravelLeft() => LeftEvents?.Invoke();

    public override void OnTravelRight() => RightEvents?.Invoke();
}
