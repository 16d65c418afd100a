namespace Zerin.Engine;

/// <summary>The wheel was turned over the node or something in it.</summary>
public interface IPointerWheel
{
    void OnPointerWheel(PointerEvent e);
}
