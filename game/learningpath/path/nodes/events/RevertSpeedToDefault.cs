namespace App.LearningPath.Scripts.NodeTypes.Events;

public sealed class RevertSpeedToDefault() : NodeEvent("Revert Speed To Default")
{
    public override void Do()
    {
        base.Do();
        Model!.RevertToDefaultSpeed(); // Found above.
    }
}
