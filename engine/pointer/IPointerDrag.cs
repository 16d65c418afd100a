namespace Zerin.Engine;

/// <summary>A drag begins after 20 pixels of movement and belongs to the nearest node above the pressed one that wants it.</summary>
public interface IPointerDrag
{
    void OnBeginDrag(PointerEvent e);

    void OnDrag(PointerEvent e);

    void OnEndDrag(PointerEvent e);
}
