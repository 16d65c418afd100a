namespace Zerin.Engine;

/// <summary>One playing of an animation on a track.</summary>
public sealed class SkeletonEntry
{
    internal SkeletonEntry(SkeletonAnimation data) => Data = data;

    /// <summary>Once, at the end of a pass that doesn't loop. Never after it was replaced or cleared.</summary>
    public event Action? Completed;

    public string Animation => Data.Name;
    public bool Loops { get; internal init; }

    /// <summary>Length of one pass in seconds.</summary>
    public float Duration => Data.Seconds;

    /// <summary>Seconds since the beginning of this pass. With a <see cref="TimeScale"/> of 0 it is moved by hand.</summary>
    public float Time { get; set; }
    public float TimeScale { get; set; } = 1;

    internal SkeletonAnimation Data { get; }
    internal bool IsCompleted { get; private set; }

    internal void Complete()
    {
        IsCompleted = true;
        Guard.Run(static entry => entry.Completed?.Invoke(), this, "what follows an animation");
    }
}
