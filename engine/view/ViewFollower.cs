namespace Zerin.Engine;

/// <summary>Moves the main camera to where the virtual cameras want it.</summary>
internal sealed class ViewFollower
{
    public void Step(float seconds) { }
}
