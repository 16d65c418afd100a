namespace App.LearningPath.Scripts.NodeTypes.Events;

public sealed class ChangeAnimationState(TovabelAnimationState tovabelState) : NodeEvent("Change Animation State")
{
    public override void Do()
    {
        base.Do();
        Model!.ChangeAnimationState(tovabelState); // Found above.
    }
}
