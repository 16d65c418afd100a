/*
 * Picks places by how near their neighbours on the path are, and changes none of them. One method
 * picks activities to drop by counting neighbours within a growing radius; the other picks
 * optional places to fill by weighing the activities around them. Both work on a list of indices
 * into the given nodes and share Neighbours, which walks that list and so needs it in the order of
 * the path.
 */
using System.Numerics;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;

namespace App.LearningPath.Scripts.Services;

/// <summary>Chooses places where the path has too many or too few for a unit. The answers are positions in the given list.</summary>
public static class NodeReducer
{
    private const float FirstRadius = 5;
    private const float RadiusStep = 2.5f;
    private const float Neighbourhood = 5;
    /// <summary>
    /// A weight above this is no longer recalculated.
    /// </summary>
    private const float Taken = 0.99f;

    /// <summary>Where activities stand closest to each other; the ends of the path last.</summary>
    public static int[] GetIdsOfActivityNodesToDeactivate(IReadOnlyList<INode> nodes, int turnOffAmount)
    {
        var places = Where(nodes, static node => node.ContainsNodeComponent<ActivityComponent>());
        var wanted = Math.Min(turnOffAmount, places.Count);
        var chosen = new List<int>();
        // Each round chooses one place, takes all that are left, or widens the radius, which stays
        // widened for later rounds.
        for (var radius = FirstRadius; chosen.Count < wanted;)
        {
            var (best, mostCrowded) = (-1, 0);
            for (var i = 0; i < places.Count; i++)
            {
                // Zero keeps a place from being chosen, as only a count above zero can win. With
                // activities at x = 0, 4, 8 and 20 and radius 5 the counts are 1, 2, 1 and 0, so
                // the one at 4 goes first. Of equal counts the earliest wins.
                var crowding = chosen.Contains(places[i]) || IsEnd(nodes[places[i]]) ? 0 : CountNeighbours(nodes, places, i, radius);
                if (crowding > mostCrowded)
                {
                    (best, mostCrowded) = (places[i], crowding);
                }
            }

            if (best >= 0)
            {
                chosen.Add(best);
            }
            else if (places.TrueForAll(place => chosen.Contains(place) || IsEnd(nodes[place])) || places.Count == 1)
            {
                // Reached when only the ends are left, or when a single activity has no neighbour
                // at any radius. Without this the radius would grow forever.
                chosen.AddRange(places.Except(chosen).Take(wanted - chosen.Count).ToArray());
            }
            else
            {
                // Nobody has a neighbour yet: two activities 6 apart are missed at 5 and found at
                // 7.5.
                radius += RadiusStep;
            }
        }

        return [.. chosen];
    }

    /// <summary>The optional places that are furthest from all activities; each one chosen counts for the next.</summary>
    public static int[] GetIdsOfSwappableNodes(IReadOnlyList<INode> nodes, int turnOnAmount)
    {
        var places = Where(nodes, static node => node.ContainsNodeComponent<ActivityComponent>() || node.ContainsNodeComponent<SwappableComponent>());
        // Runs parallel to places, not to nodes. An activity weighs 1, an optional place starts at
        // 0.
        var weights = places.Select(place => nodes[place].ContainsNodeComponent<ActivityComponent>() ? 1f : 0).ToArray();
        var optional = places.Where(place => nodes[place].ContainsNodeComponent<SwappableComponent>()).ToList();
        var chosen = new List<int>();
        for (var wanted = Math.Min(turnOnAmount, optional.Count); wanted > 0; wanted--)
        {
            for (var i = 0; i < places.Count; i++)
            {
                // Weights change in place, so a place also feels the new weights of those before
                // it in this pass.
                weights[i] = weights[i] > Taken ? weights[i] : MathF.Min(1, WeighNeighbours(nodes, places, weights, i));
            }

            var lightest = Array.IndexOf(weights, weights.Min());
            // A weight below 1 can only belong to an optional place not yet chosen, since
            // activities and chosen ones stay at 1. When everything weighs 1, the first optional
            // place left is taken.
            var pick = weights[lightest] < 1 ? places[lightest] : optional.Except(chosen).First();
            chosen.Add(pick);
            // From now on it weighs as much as an activity and pushes the next choice away.
            weights[places.IndexOf(pick)] = 1;
        }

        return [.. chosen];
    }

    private static List<int> Where(IReadOnlyList<INode> nodes, Func<INode, bool> fits) =>
        [.. Enumerable.Range(0, nodes.Count).Where(i => fits(nodes[i]))];

    private static bool IsEnd(INode node) =>
        node.ContainsNodeComponent<StartingPlaceComponent>() || node.ContainsNodeComponent<EndingPlaceComponent>();

    private static int CountNeighbours(IReadOnlyList<INode> nodes, List<int> places, int from, float radius) =>
        Neighbours(nodes, places, from, radius).Count();

    /// <summary>
    /// The influence falls with the squared distance: an activity 3 away adds 1 - 9/25 = 0.64, one
    /// 5 away adds nothing.
    /// </summary>
    private static float WeighNeighbours(IReadOnlyList<INode> nodes, List<int> places, float[] weights, int from) =>
        Neighbours(nodes, places, from, Neighbourhood)
            .Sum(near => (1 - (near.DistanceSquared / (Neighbourhood * Neighbourhood))) * weights[near.Index]);

    /// <summary>Goes to both sides until the first place that is too far.</summary>
    private static IEnumerable<(int Index, float DistanceSquared)> Neighbours(
        IReadOnlyList<INode> nodes, List<int> places, int from, float radius)
    {
        foreach (var direction in new[] { -1, 1 })
        {
            for (var i = from + direction; i >= 0 && i < places.Count; i += direction)
            {
                // Both from and the index given back count in places; nodes needs the step through
                // places[i]. A place exactly at the radius still belongs.
                var distance = Vector3.DistanceSquared(nodes[places[from]].Position, nodes[places[i]].Position);
                if (distance > radius * radius)
                {
                    break;
                }

                yield return (i, distance);
            }
        }
    }
}
