using Zerin.Engine;

namespace Zerin.UIComponents.PooledScrollRect.V1.Events;

/// <summary>An item is not needed any more. It goes at the end of the step.</summary>
public sealed class SceneNodeDestroyedEventArgs(Node sceneNode) : EventArgs
{
    public Node SceneNode { get; } = sceneNode;
}
