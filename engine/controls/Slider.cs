using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A value between two ends, from left to right. The handle and the filled part are nodes that it moves by their
/// anchors: the handle's middle stands at the value's share of its parent, the filled part ends there. It is as long as the
/// whole way and begins outside, so that it is drawn only once; a <see cref="Clip"/> above it cuts it off.
/// </summary>
public sealed class Slider : Control, IPointerDrag
{
    // Kept as it was given, so that the order in which value and ends are set doesn't matter.
    private float _wanted;
    private float _grip;

    /// <summary>Raised when the value changes, by the player or by <see cref="Value"/>.</summary>
    public event Action<float>? Changed;

    /// <summary>Replaces what a press and a release do, while dragging goes on.</summary>
    public Action? PressedInstead { get; set; }
    public Action? ReleasedInstead { get; set; }

    public float Min
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    }

    public float Max
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    } = 1;

    public bool WholeSteps { get; set; }
    public UiNode? Handle { get; set; }
    public UiNode? FilledPart { get; set; }

    public float Value
    {
        get
        {
            var value = Math.Clamp(_wanted, Min, MathF.Max(Min, Max));
            return WholeSteps ? MathF.Round(value, MidpointRounding.AwayFromZero) : value;
        }
        set
        {
            var before = Value;
            SetSilently(value);
            if (Value != before)
            {
                Changed?.Invoke(Value);
            }
        }
    }

    private float Share => Max > Min ? (Value - Min) / (Max - Min) : 0;

    private UiNode Track => (Handle ?? FilledPart)?.Parent as UiNode ?? (UiNode)Node; // A control on a canvas.

    public void SetSilently(float value)
    {
        _wanted = value;
        ShowValue();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);

        // A handle that is held off its middle doesn't jump.
        _grip = Handle is not null && Handle.Box.Contains(Handle.FromScreen(e.Position)) ? Share - ShareAt(e.Position) : 0;
        if (PressedInstead is not null)
        {
            PressedInstead();
        }
        else
        {
            Follow(e);
        }
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        ReleasedInstead?.Invoke();
    }

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => Follow(e);

    public void OnEndDrag(PointerEvent e) { }

    protected internal override void OnCreate() => ShowValue();

    private float ShareAt(Vector2 pixels)
    {
        var track = Track;
        return track.Box.Width > 0 ? (track.FromScreen(pixels).X - track.Box.Left) / track.Box.Width : 0;
    }

    private void Follow(PointerEvent e)
    {
        if (CanBeUsed)
        {
            Value = Min + ((Max - Min) * (ShareAt(e.Position) + _grip));
        }
    }

    private void ShowValue()
    {
        if (Handle is { } handle)
        {
            handle.Pivot = new(0.5f, 0.5f);
            handle.Anchors = new(handle.Anchors.Min with { X = Share }, handle.Anchors.Max with { X = Share });
        }

        if (FilledPart is { } filled)
        {
            // The end is counted from the beginning, or rounding would change the length, and with it the drawing.
            var begin = Share - 1;
            filled.Anchors = new(filled.Anchors.Min with { X = begin }, filled.Anchors.Max with { X = begin + 1 });
        }
    }
}
