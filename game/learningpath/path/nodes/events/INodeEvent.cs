namespace App.LearningPath.Scripts.NodeTypes.Events;

/// <summary>Something that happens to the character when it passes a place.</summary>
public interface INodeEvent
{
    void Do();
}
