using Zerin.State;

namespace App.LearningPath.Scripts.Core;

public sealed class TovabelState : State
{
    /// <summary>World units a second.</summary>
    public float Speed { get; set; }

    public float DefaultSpeed { get; set; }

    public string OutfitType { get; set; } = "";

    public TovabelAnimationState CurrentAnimationState { get; set; }

    public TravelMode TravelAnimationType { get; set; }

    public TravelMode DefaultTravelAnimationType { get; set; }

    public MovementType MovementType { get; set; }

    public MovementType DefaultMovementType { get; set; }

    /// <summary>The place that the character last reached.</summary>
    public int CurrentNode { get; set; }

    /// <summary>The neighbouring place to which it is moving.</summary>
    public int DestinationNode { get; set; }

    public bool TravelingToNode { get; set; }

    /// <summary>Where the trip ends.</summary>
    public int FinalDestinationNode { get; set; }

    public bool WasOnNode { get; set; }
}
