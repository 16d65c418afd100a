using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// Lets something give way under the finger: the face sinks into its lip and a sound answers, both in the frame of the
/// touch. What can't be used shakes its head.
/// </summary>
public sealed class PressFeel : Component, IPointerDown
{
    private const float LipLeftWhenPressed = 4;
    private const float RefusalDistance = 6;

    private float _pressedAt;
    private ControlState _state;

    public required Control Control { get; init; }

    /// <summary>Grows a little under the pointer.</summary>
    public required UiNode Body { get; init; }

    /// <summary>The part that sinks.</summary>
    public required UiNode Face { get; init; }

    public float LipHeight { get; set; }

    /// <summary>Address of the answer; empty for none.</summary>
    public string Sound { get; set; } = UiSounds.Press;

    public void OnPointerDown(PointerEvent e)
    {
        if (Control.CanBeUsed)
        {
            UiSounds.Play(Sound);
        }
        else
        {
            Body.SayNo(RefusalDistance);
        }
    }

    protected override void OnCreate()
    {
        UiSounds.Prepare(Sound);
        Control.StateChanged += Follow;
    }

    protected override void OnDestroy() => Control.StateChanged -= Follow;

    private void Follow(ControlState state)
    {
        if (state == ControlState.Pressed)
        {
            _pressedAt = (float)Time.Now;
            Face.Sink(LipHeight - LipLeftWhenPressed);
        }
        else if (_state == ControlState.Pressed)
        {
            Face.Rise((float)Time.Now - _pressedAt);
        }

        Body.Point(state is ControlState.Pointed && Platform.Current.IsDesktop);
        _state = state;
    }
}
