using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>For canvases. Small fingers slip: the press counts wherever it ends.</summary>
public sealed class PopAndShrinkButtonUI : PopAndShrink, IPointerDown, IPointerUp
{
    private bool _isPressed;

    private bool CanBeUsed => Node.Get<Control>() is not { CanBeUsed: false };

    public void OnPointerDown(PointerEvent e)
    {
        _isPressed = CanBeUsed;
        if (_isPressed)
        {
            OnDown();
        }
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!_isPressed)
        {
            return;
        }

        OnUp();
        if (!e.IsTakenOver && CanBeUsed)
        {
            OnRelease();
        }
    }
}
