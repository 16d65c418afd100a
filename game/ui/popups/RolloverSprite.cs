using App.Utilities;
using Zerin.Engine;

/// <summary>Makes a sprite of the scene answer short taps, and the mouse that comes over it.</summary>
public sealed class RolloverSprite : Component, IPointerDown, IPointerUp, IPointerHover
{
    private float _timer;
    private bool _startedClick;

    public event Action? OnRollover;
    public event Action? OnClick;

    /// <summary>Longer presses are no taps, in seconds. Small children press long; where nothing can be dragged, they may.</summary>
    public float ClickTime { get; init; } = 0.2f;

    public void OnPointerDown(PointerEvent e) => (_startedClick, _timer) = (true, 0);

    public void OnPointerUp(PointerEvent e)
    {
        var isClick = _startedClick && _timer < ClickTime && !GuiUtilities.IsPointerOverUgui();
        (_startedClick, _timer) = (false, 0);
        if (isClick)
        {
            OnClick?.Invoke();
        }
    }

    public void OnPointerEnter(PointerEvent e)
    {
        if (!Platform.Current.IsMobile)
        {
            OnRollover?.Invoke();
        }
    }

    public void OnPointerExit(PointerEvent e) => _startedClick = false;

    protected override void OnUpdate() => _timer += _startedClick ? Time.DeltaTime : 0;
}
