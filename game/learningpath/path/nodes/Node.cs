/*
 * Joins a node of the engine to the path: it keeps a list of the NodeComponents there and hands
 * what the character does to them through Tell, in the order of the list. OnCreate lists those
 * that the body already has; AddNodeComponent and RemoveNodeComponent change the list later. A
 * component gets its place through SetNode before it is listed, because its own Node throws until
 * then.
 */
using System.Numerics;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;
using Zerin.Engine;

namespace App.LearningPath.Scripts.NodeTypes;

/// <summary>A place on the path, passing on what the character does there. The path numbers its places from left to right.</summary>
public sealed class Node : Component, INode
{
    public const string Tag = "Node";

    private readonly List<NodeComponent> _components = [];

    public int Id { get; set; }

    public Vector3 Position => base.Node.Position;

    /// <summary>What is seen of the place.</summary>
    internal Zerin.Engine.Node Body => base.Node;

    protected override void OnCreate()
    {
        foreach (var component in Body.GetAll<NodeComponent>())
        {
            Take(component);
        }
    }

    public void OnArrive() => Tell(static component => component.OnArrive());

    public void OnEnter() => Tell(static component => component.OnEnter());

    public void OnExit() => Tell(static component => component.OnExit());

    /// <summary>
    /// Explicit, so only a caller that holds the place as an INode gets here.
    /// </summary>
    void INode.OnUpdate() => Tell(static component => component.OnUpdate());

    public void OnTravelLeft() => Tell(static component => component.OnTravelLeft());

    public void OnTravelRight() => Tell(static component => component.OnTravelRight());

    public T AddNodeComponent<T>() where T : NodeComponent, new()
    {
        var component = new T();
        component.SetNode(this);
        if (!ContainsNodeComponent<T>())
        {
            _components.Add(component);
        }

        return Body.Add(component);
    }

    public void RemoveNodeComponent<T>() where T : NodeComponent
    {
        // The copy is needed because the loop changes the list it searches. Components of types
        // derived from T go, too.
        foreach (var component in _components.OfType<T>().ToArray())
        {
            _components.Remove(component);
            component.Destroy();
        }
    }

    public bool ContainsNodeComponent<T>() where T : NodeComponent => GetNodeComponent<T>() is not null;

    public T? GetNodeComponent<T>() where T : NodeComponent => _components.OfType<T>().FirstOrDefault();

    private void Take(NodeComponent component)
    {
        component.SetNode(this);
        if (!_components.Contains(component))
        {
            _components.Add(component);
        }
    }

    private void Tell(Action<NodeComponent> call)
    {
        // Counts instead of using foreach, which would throw if a component added another one
        // during its call. One added that way still gets the call.
        for (var i = 0; i < _components.Count; i++)
        {
            call(_components[i]);
        }
    }
}
