/*
 * Works out positions for additional places and returns them without creating anything. Each round
 * halves the widest gap between activities that are neighbours in the list, so the list has to
 * follow the path. With activities at x = 0, 4 and 10, two new places come to 7 and then 2, and
 * the result keeps that order.
 */
using System.Numerics;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;

namespace App.LearningPath.Scripts.Services;

/// <summary>Finds room for more places than the path has.</summary>
public static class NodePlacer
{
    private const float StepWithoutGap = 2;

    /// <summary>The middles of the widest gaps; each new place counts for the next.</summary>
    public static Vector3[] GetEligibleWorldPositions(IReadOnlyList<INode> existingNodes, int turnOnAmount)
    {
        var positions = existingNodes
            .Where(static node => node.ContainsNodeComponent<ActivityComponent>())
            .Select(static node => node.Position)
            .ToList();
        // Settled once, before anything is inserted: a lone activity at x = 3 is followed by 5, 7
        // and 9. Asked anew each round, the second place would land between 3 and 5.
        var hasGap = positions.Distinct().Count() > 1;
        var result = new Vector3[turnOnAmount];
        for (var i = 0; i < turnOnAmount; i++)
        {
            var (widest, place) = (0f, -1);
            for (var next = 1; next < positions.Count && hasGap; next++)
            {
                // Squared distances are enough to compare gaps. Of equal gaps the first is taken.
                var gap = Vector3.DistanceSquared(positions[next - 1], positions[next]);
                (widest, place) = gap > widest ? (gap, next) : (widest, place);
            }

            if (place < 0)
            {
                // Nothing to stand between: go on to the right.
                var last = positions.Count > 0 ? positions[^1] : existingNodes.Count > 0 ? existingNodes[^1].Position : Vector3.Zero;
                place = positions.Count;
                result[i] = last + new Vector3(StepWithoutGap, 0, 0);
            }
            else
            {
                result[i] = (positions[place - 1] + positions[place]) / 2;
            }

            positions.Insert(place, result[i]);
        }

        return result;
    }
}
