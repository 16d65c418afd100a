namespace Zerin.Engine;

/// <summary>Moves animators and skeletons on, once a step.</summary>
internal sealed class AnimationRunner
{
    public void Step(float seconds) { }
}
