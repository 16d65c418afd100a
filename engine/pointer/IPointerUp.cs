namespace Zerin.Engine;

/// <summary>Always told to the node that was pressed, wherever the pointer is by then.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}
