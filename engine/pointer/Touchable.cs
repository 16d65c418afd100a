namespace Zerin.Engine;

/// <summary>Pointer events of its node as plain events, where no component of its own is worth it.</summary>
public sealed class Touchable : Component, IPointerDown, IPointerUp, IPointerClick
{
    public event Action<PointerEvent>? Pressed;
    public event Action<PointerEvent>? Released;

    /// <summary>Pressed and released over the same node.</summary>
    public event Action<PointerEvent>? Tapped;

    public void OnPointerDown(PointerEvent e) => Pressed?.Invoke(e);

    public void OnPointerUp(PointerEvent e) => Released?.Invoke(e);

    public void OnPointerClick(PointerEvent e) => Tapped?.Invoke(e);
}
