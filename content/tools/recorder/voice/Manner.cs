namespace ContentPack.Recorder.Voice;

/// <summary>How somebody of the cast speaks.</summary>
/// <param name="Style">The model's voice.</param>
/// <param name="Speed">1 is the model's own.</param>
internal sealed record Manner(string Style, float Speed)
{
    /// <summary>Of the mouth: above 1 it is a small one.</summary>
    public float Size { get; init; } = 1;

    /// <summary>The middle note in Hz; the model's own where there is none.</summary>
    public float? Pitch { get; init; }

    /// <summary>How much the notes move around the middle one.</summary>
    public float Melody { get; init; } = 1;
}
