namespace Zerin.Engine;

/// <summary>Pressed and released over the same node.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}
