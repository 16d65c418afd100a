/*
 * Makes a new animation object at each call: swimming for Swimming, walking for any other value.
 */
using App.LearningPath.Scripts.Interfaces;

namespace App.LearningPath.Scripts;

public static class TovabelStateFactory
{
    public static ITovabelAnimation CreateTovabelState(TovabelType type) =>
        type == TovabelType.Swimming ? new TovabelSwimmingAnimation() : new TovabelWalkingAnimation();
}
