/*
 * Decides which ITovabelAnimation the factory makes for a TovabelAnimationPackage.
 */
namespace App.LearningPath.Scripts;

public enum TovabelType
{
    Walking = 0,
    Swimming = 1,
}
