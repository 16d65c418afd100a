namespace App.LearningPath.Scripts.NodeTypes.Events;

/// <param name="speed">World units a second.</param>
public sealed class ChangeSpeedEvent(float speed) : NodeEvent("Change Speed")
{
    public override void Do()
    {
        base.Do();
        Model!.Speed = speed; // Found above.
    }
}
