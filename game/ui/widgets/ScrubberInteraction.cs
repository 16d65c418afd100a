using Zerin.Engine;

namespace Kivo.UI;

/// <summary>
/// Tells a player of videos when its scrubber is held and when it is let go. The end may be told twice; it counts once.
/// </summary>
public sealed class ScrubberInteraction : Component, IPointerDown, IPointerUp
{
    private bool _startedDrag;

    /// <summary>True while it is held.</summary>
    public event Action<bool>? OnScrubberPressedEvent;

    public void OnPointerDown(PointerEvent e)
    {
        OnScrubberPressedEvent?.Invoke(true);
        _startedDrag = true;
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!Pointer.IsHeld)
        {
            OnScrubberPressedEvent?.Invoke(false);
        }
    }

    protected override void OnUpdate()
    {
        // The release may have been told while another finger was still on the glass.
        if (_startedDrag && !Pointer.IsHeld)
        {
            _startedDrag = false;
            OnScrubberPressedEvent?.Invoke(false);
        }
    }
}
