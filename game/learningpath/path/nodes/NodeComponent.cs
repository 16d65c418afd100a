using App.LearningPath.Scripts.Interfaces;
using Zerin.Engine;

namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>Something that a place on the path is: an activity, a chest, the portal. Its place tells it of the character.</summary>
public abstract class NodeComponent : Component
{
    private INode? _node;

    /// <summary>The place it belongs to. Hides the engine's node, which <see cref="Body"/> gives.</summary>
    public new INode Node => _node ?? throw new InvalidOperationException($"{GetType().Name} stands on no place of the path.");

    /// <summary>What is seen of the place.</summary>
    protected Zerin.Engine.Node Body => base.Node;

    public void SetNode(INode node) => _node = node;

    public new virtual void OnUpdate() { }

    public virtual void OnTravelLeft() { }

    public virtual void OnTravelRight() { }

    public virtual void OnEnter() { }

    public virtual void OnArrive() { }

    public virtual void OnExit() { }
}
