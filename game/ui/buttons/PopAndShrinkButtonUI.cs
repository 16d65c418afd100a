using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>For canvases. Small fingers slip: the press counts wherever it ends.</summary>
public sealed class PopAndShrinkButtonUI : PopAndShrink, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerEvent e) => OnDown();

    public void OnPointerUp(PointerEvent e)
    {
        OnUp();
        if (!e.IsTakenOver)
        {
            OnRelease();
        }
    }
}
