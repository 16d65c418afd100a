using Zerin.Engine;

namespace App.Utilities;

/// <summary>A button that also tells when the mouse comes over it. A finger never does.</summary>
public sealed class RolloverButton : Button
{
    public event Action? OnRollover;

    public override void OnPointerEnter(PointerEvent e)
    {
        base.OnPointerEnter(e);
        if (Platform.Current.IsDesktop && CanBeUsed)
        {
            OnRollover?.Invoke();
        }
    }

    protected override void OnDestroy() => OnRollover = null;
}
