namespace Zerin.Engine;

/// <summary>Children beside each other, from left to right.</summary>
public sealed class Row : Layout
{
    public float Spacing { get; set; }

    /// <summary>Makes all children as high as the row.</summary>
    public bool Stretches { get; set; }
}
