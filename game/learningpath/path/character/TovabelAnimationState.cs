namespace App.LearningPath.Scripts;

/// <summary>What the path's character is doing.</summary>
public enum TovabelAnimationState
{
    WalkingLeft = 0,
    WalkingRight = 1,
    VortexIn = 2,
    VortexOut = 3,
    Idle = 4,
    Jumping = 5,
    Posing = 6,
    BoatLeft = 7,
    BoatRight = 8,
    BoatIdle = 9,
}
