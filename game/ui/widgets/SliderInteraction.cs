using Zerin.Engine;

namespace Kivo.UI;

/// <summary>Lets a slider tell when it is held instead of jumping to the finger. Dragging goes on as usual.</summary>
public sealed class SliderInteraction : Component
{
    public required Slider Slider { get; init; }

    /// <summary>True while it is held.</summary>
    public event Action<bool>? OnSliderPressedEvent;

    protected override void OnCreate()
    {
        Slider.PressedInstead = () => OnSliderPressedEvent?.Invoke(true);
        Slider.ReleasedInstead = () => OnSliderPressedEvent?.Invoke(false);
    }
}
