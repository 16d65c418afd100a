namespace App.LearningPath.Scripts.NodeTypes.Events;

public sealed class EventNodeAsset
{
    public List<INodeEvent> OnTravelLeftEvents { get; } = [];

    public List<INodeEvent> OnTravelRightEvents { get; } = [];
}
