using Zerin.Engine;

namespace App.Puzzles.Scripts.Input;

/// <summary>Tells what a finger does to a piece.</summary>
public sealed class PointerInputHandler : Component, IPointerDown, IPointerDrag, IPointerClick
{
#pragma warning disable IDE1006 // Named like the fields that listeners know from other scenes.
    public event Action<PointerEvent>? onDragBeginEvent;
    public event Action<PointerEvent>? onDragUpdateEvent;
    public event Action<PointerEvent>? onDragEndEvent;
    public event Action<PointerEvent>? onPointerClickEvent;
#pragma warning restore IDE1006

    /// <summary>The hand may lie on one piece while its finger takes another.</summary>
    public void OnPointerDown(PointerEvent e) => Pointer.Keep();

    public void OnBeginDrag(PointerEvent e) => onDragBeginEvent?.Invoke(e);

    public void OnDrag(PointerEvent e) => onDragUpdateEvent?.Invoke(e);

    public void OnEndDrag(PointerEvent e) => onDragEndEvent?.Invoke(e);

    public void OnPointerClick(PointerEvent e) => onPointerClickEvent?.Invoke(e);
}
