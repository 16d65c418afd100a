namespace Zerin.Engine;

/// <summary>Keeps its node's width at a fixed ratio to the height.</summary>
public sealed class Aspect : Component
{
    public float Ratio { get; set; } = 1;

    /// <summary>Fits into the parent instead of following the own height.</summary>
    public bool FitsParent { get; set; }
}
