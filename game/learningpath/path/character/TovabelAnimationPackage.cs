using App.LearningPath.Scripts.Interfaces;
using Zerin.Engine;

namespace App.LearningPath.Scripts;

/// <summary>One way in which the character is seen: on land or under water.</summary>
public sealed class TovabelAnimationPackage
{
    /// <summary>Seen while it moves.</summary>
    public required Skeleton LocomotionAnim { get; init; }

    /// <summary>Seen while it stands, plays or sits in a boat.</summary>
    public required Skeleton IdleAnim { get; init; }

    /// <summary>Seconds between two looks around.</summary>
    public required float IdleTime { get; init; }

    public required TovabelType TovabelType { get; init; }

    public ITovabelAnimation AnimationState => field ??= TovabelStateFactory.CreateTovabelState(TovabelType);
}
