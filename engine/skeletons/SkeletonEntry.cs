namespace Zerin.Engine;

/// <summary>One playing of an animation on a track.</summary>
public sealed class SkeletonEntry
{
    /// <summary>Once, at the end of a pass that doesn't loop. Never after it was replaced or cleared.</summary>
    public event Action? Completed;

    public string Animation { get; internal init; } = "";
    public int Track { get; internal init; }
    public bool Loops { get; internal init; }
    public float Time { get; set; }
    public float TimeScale { get; set; } = 1;

    internal void Complete() => Completed?.Invoke();
}
