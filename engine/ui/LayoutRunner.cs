namespace Zerin.Engine;

/// <summary>Lays out what changed, once a step.</summary>
internal sealed class LayoutRunner
{
    public void Step() { }
}
