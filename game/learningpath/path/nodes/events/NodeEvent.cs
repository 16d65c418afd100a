using App.LearningPath.Scripts.Core;
using Zerin.State;

namespace App.LearningPath.Scripts.NodeTypes.Events;

public abstract class NodeEvent(string name) : INodeEvent
{
    /// <summary>The character's. Found when it is first needed.</summary>
    public TovabelModel? Model { get; set; }

    public override string ToString() => name;

    public virtual void Do() =>
        Model ??= GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<TovabelModel>();
}
