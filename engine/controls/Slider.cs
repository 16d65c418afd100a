namespace Zerin.Engine;

/// <summary>A value between two ends. The handle and the filled part are nodes that it moves.</summary>
public sealed class Slider : Control
{
    /// <summary>Raised when the value changes, by the player or by <see cref="Value"/>.</summary>
    public event Action<float>? Changed;

    /// <summary>Replaces what a press and a release do, while dragging goes on.</summary>
    public Action? PressedInstead { get; set; }
    public Action? ReleasedInstead { get; set; }
    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public bool WholeSteps { get; set; }
    public UiNode? Handle { get; set; }
    public UiNode? FilledPart { get; set; }
    public float Value { get; set; }

    public void SetSilently(float value) => throw new NotImplementedException();

    private void Tell() => Changed?.Invoke(Value);
}
