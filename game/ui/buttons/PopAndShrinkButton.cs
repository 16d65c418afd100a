using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>For sprites of the scene. Only a press that also ends on the sprite counts.</summary>
public sealed class PopAndShrinkButton : PopAndShrink, IPointerDown, IPointerUp, IPointerClick
{
    public void OnPointerDown(PointerEvent e) => OnDown();

    public void OnPointerUp(PointerEvent e) => OnUp();

    public void OnPointerClick(PointerEvent e) => OnRelease();
}
