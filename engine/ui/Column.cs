namespace Zerin.Engine;

/// <summary>Children below each other, from top to bottom.</summary>
public sealed class Column : Layout
{
    public float Spacing { get; set; }

    /// <summary>Makes all children as wide as the column.</summary>
    public bool Stretches { get; set; }
}
