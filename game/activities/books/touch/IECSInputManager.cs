namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Tells of the gestures on the book.</summary>
public interface IECSInputManager
{
    event Action<DragSystemInfo>? StartDrag;

    event Action<DragSystemInfo>? Drag;

    event Action<DragSystemInfo>? EndDrag;

    event Action<TapSystemInfo>? TapEvent;
}
