namespace Zerin.Engine;

/// <summary>Moves all tweens on, once a step.</summary>
internal sealed class TweenRunner
{
    public void Step(float seconds) { }
}
