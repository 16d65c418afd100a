namespace Zerin.Engine;

public sealed record AnimatorState(string Name, float Seconds)
{
    public bool Loops { get; init; }

    /// <summary>Moves things; gets the share of the length that has passed, 0 to 1.</summary>
    public Action<float>? Move { get; init; }

    /// <summary>Called once a pass when that share is reached, also when a step jumps over it.</summary>
    public IReadOnlyList<(float At, Action Call)> Events { get; set; } = [];

    /// <summary>State that follows by itself at the end.</summary>
    public string? Next { get; init; }

    /// <summary>States that a trigger leads to.</summary>
    public IReadOnlyList<(string Trigger, string State)> Triggers { get; init; } = [];
}
