namespace Zerin.Engine;

/// <summary>Tells colliders when they begin and cease to touch.</summary>
internal sealed class Overlaps
{
    public void Step() { }
}
