using Zerin.Engine;

namespace App.TutorialSequencer.Scripts;

/// <summary>Hears the press that a guide waits for.</summary>
public sealed class TapListener : Component, IPointerDown
{
    public event Action? OnTap;

    public void OnPointerDown(PointerEvent e) => OnTap?.Invoke();

    protected override void OnDestroy() => OnTap = null;
}
