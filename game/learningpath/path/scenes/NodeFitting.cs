using System.Numerics;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.LearningPath.Scripts.Services;
using Zerin.Engine;
using PathNode = App.LearningPath.Scripts.NodeTypes.Node;

namespace App.LearningPath.Path.Scenes;

/// <summary>Gives the path as many places for activities, chests and the portal as the unit needs.</summary>
internal sealed class NodeFitting(List<INode> nodes, Node nodeParent)
{
    public void ConfigureNodes(int needed)
    {
        var (active, optional) = (Count<ActivityComponent>(), Count<SwappableComponent>());
        if (active > needed)
        {
            ReduceActivityNodes(active - needed);
        }
        else if (active == needed)
        {
            return;
        }
        else if (active + optional > needed)
        {
            ConvertIdealSwappableToActive(needed - active);
        }
        else if (active + optional < needed)
        {
            GenerateActivityNodes(needed - active - optional);
        }
        else
        {
            ConvertSwappableToActive(Having<SwappableComponent>());
        }
    }

    public void ReduceActivityNodes(int reduceBy)
    {
        foreach (var id in NodeReducer.GetIdsOfActivityNodesToDeactivate(nodes, reduceBy))
        {
            nodes[id].RemoveNodeComponent<ActivityComponent>();
        }
    }

    public void ConvertIdealSwappableToActive(int count)
    {
        ConvertSwappableToActive([.. NodeReducer.GetIdsOfSwappableNodes(nodes, count).Select(id => nodes[id])]);
        foreach (var node in Having<SwappableComponent>())
        {
            node.RemoveNodeComponent<SwappableComponent>();
        }
    }

    public void GenerateActivityNodes(int nodeDeficit)
    {
        ConvertSwappableToActive(Having<SwappableComponent>());
        foreach (var position in NodePlacer.GetEligibleWorldPositions(nodes, nodeDeficit))
        {
            nodes.Add(MakeNode(position));
        }

        nodes.Sort(static (left, right) => left.Position.X.CompareTo(right.Position.X));
        Number();
    }

    public static void ConvertSwappableToActive(IReadOnlyList<INode> chosen)
    {
        foreach (var node in chosen)
        {
            node.RemoveNodeComponent<SwappableComponent>();
            node.AddNodeComponent<ActivityComponent>();
        }
    }

    /// <summary>Each place's number is its position from the left.</summary>
    public void Number()
    {
        for (var i = 0; i < nodes.Count; i++)
        {
            nodes[i].Id = i;
        }
    }

    private INode MakeNode(Vector3 position)
    {
        var place = new PathNode();
        nodeParent.Children.Add(new Node("Node", place) { Tag = PathNode.Tag, LocalPosition = position });
        place.AddNodeComponent<ActivityComponent>();
        return place;
    }

    private int Count<T>() where T : NodeComponent => nodes.Count(static node => node.ContainsNodeComponent<T>());

    private INode[] Having<T>() where T : NodeComponent => [.. nodes.Where(static node => node.ContainsNodeComponent<T>())];
}
