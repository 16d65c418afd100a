using Zerin.Engine;

namespace Zerin.UIComponents.PooledScrollRect.V1.Events;

/// <summary>A new item was made.</summary>
public sealed class SceneNodeInstantiatedEventArgs(Node sceneNode) : EventArgs
{
    public Node SceneNode { get; } = sceneNode;
}
