namespace Zerin.Engine;

/// <summary>For a component that wants to know when its node is pressed. It stands beside a collider or on a canvas.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
