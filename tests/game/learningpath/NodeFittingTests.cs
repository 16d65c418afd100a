using System.Numerics;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.LearningPath.Scripts.Services;
using Zerin.Engine;

namespace Kivo.Tests.LearningPath;

/// <summary>Places are written with their x: a an activity, s an optional place, S the start and E the end of the path.</summary>
public sealed class NodeFittingTests : IDisposable
{
    private readonly GameDriver _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("a0 a4 a20 a22 a24 a26 a40", 1, "3")] // The first of those with the most neighbours.
    [InlineData("a0 a7 a20", 1, "0")] // Nobody is near, so the circle grows.
    [InlineData("S0 a1 a2 E3", 1, "1")]
    [InlineData("S0 a20 E40", 3, "1 0 2")] // The ends last, and never without end.
    [InlineData("a0", 1, "0")]
    public void Places_are_taken_where_it_is_crowded(string path, int count, string taken) =>
        Assert.Equal(taken, string.Join(' ', NodeReducer.GetIdsOfActivityNodesToDeactivate(Path(path), count)));

    [Theory]
    [InlineData("a0 s3 s9 a20", 2, "2 1")]
    [InlineData("a0 s0 s0", 2, "1 2")] // All are crowded; the unit needs them all the same.
    [InlineData("a0 s3", 5, "1")]
    public void Optional_places_are_used_where_there_is_room(string path, int count, string used) =>
        Assert.Equal(used, string.Join(' ', NodeReducer.GetIdsOfSwappableNodes(Path(path), count)));

    [Theory]
    [InlineData("a0 a10 a40", 2, "25 17.5")]
    [InlineData("a5", 2, "7 9")] // No gap: on to the right.
    public void New_places_fill_the_widest_gaps(string path, int count, string made) =>
        Assert.Equal(made, string.Join(' ', NodePlacer.GetEligibleWorldPositions(Path(path), count).Select(static place => FormattableString.Invariant($"{place.X}"))));

    private static INode[] Path(string path) => [.. path.Split(' ').Select(static place =>
    {
        var node = new App.LearningPath.Scripts.NodeTypes.Node();
        new Node("Place", node) { LocalPosition = new Vector3(float.Parse(place[1..], System.Globalization.CultureInfo.InvariantCulture), 0, 0) }.SetParent(null);
        if (place[0] == 's')
        {
            node.AddNodeComponent<SwappableComponent>();
        }
        else
        {
            node.AddNodeComponent<ActivityComponent>();
        }

        if (place[0] == 'S')
        {
            node.AddNodeComponent<StartingPlaceComponent>();
        }
        else if (place[0] == 'E')
        {
            node.AddNodeComponent<EndingPlaceComponent>();
        }

        return node;
    })];
}
