using Zerin.Engine;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Scripts.Interfaces;

/// <summary>How a kind of character moves, rests and plays. Callbacks come when a movement has come to its own end.</summary>
public interface ITovabelAnimation
{
    void Initialize(Skeleton locomotionAnim, Skeleton idleAnim, float idleTime);

    void Destroy();

    void Move(TravelMode travelMode);

    void Idle(TravelMode travelMode);

    /// <summary>Answers a tap, in each world in its own way.</summary>
    void Tap(Environment environment, Action? callBack = null);

    void Surprise(Action? callBack = null);

    void Cheer(Action? callBack = null);

    void JumpIntoVortex();

    void EnableLookAround();

    void DisableLookAround();
}
