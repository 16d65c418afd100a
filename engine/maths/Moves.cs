/*
 * Moves a number or point by at most maxStep and gives the goal itself once it is within reach, so
 * repeated steps end exactly there.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>Steps towards a goal that never pass it.</summary>
public static class Moves
{
    public static float Towards(float from, float to, float maxStep) =>
        MathF.Abs(to - from) <= maxStep ? to : from + (MathF.Sign(to - from) * maxStep);

    public static Vector3 Towards(Vector3 from, Vector3 to, float maxStep)
    {
        var distance = Vector3.Distance(from, to);
        return distance <= maxStep || distance == 0 ? to : from + ((to - from) / distance * maxStep);
    }
}
