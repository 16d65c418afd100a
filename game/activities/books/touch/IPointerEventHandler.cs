using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Common;

/// <summary>Tells taps from presses that are held, for views that want no more than that.</summary>
public interface IPointerEventHandler
{
    Action<PointerEvent>? OnHoldAction { get; set; }

    Action<PointerEvent>? OnHoverAction { get; set; }

    Action<PointerEvent>? OnTapAction { get; set; }

    Action<PointerEvent>? OnReleaseAction { get; set; }

    Action<PointerEvent>? OnPointerEnterAction { get; set; }

    Action<PointerEvent>? OnPointerExitAction { get; set; }

    Action<PointerEvent>? OnPointerDownAction { get; set; }

    Action<PointerEvent>? OnPointerUpAction { get; set; }

    Action<PointerEvent>? OnStopInteractingAction { get; set; }

    Action<PointerEvent>? OnStartDragAction { get; set; }
}
