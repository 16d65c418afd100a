/*
 * Sorts the raw pointer events of one node into taps, holds, hovers and drags, and passes them to
 * whichever actions have been set. Each press or entry also starts a delayed check that may tell
 * of a hold or hover. All handlers share one record of the one touched last, so entering a node
 * can first stop the handler before it.
 */
using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Common;

public sealed class PointerEventHandler : Component, IPointerEventHandler, IPointerDown, IPointerUp, IPointerHover
{
    /// <summary>
    /// Divides taps from holds: released after 0.3 seconds a press is a tap, while one still held
    /// after 0.5 is a hold.
    /// </summary>
    private const double ClickThreshold = 0.5;
    private const double TapRate = 0.5;

    /// <summary>
    /// Starts at negative infinity so that the first tap passes the rate check.
    /// </summary>
    private double _lastTapTime = double.NegativeInfinity;
    private double _pressTime;
    private bool _isHolding;

    public Action<PointerEvent>? OnHoldAction { get; set; }

    public Action<PointerEvent>? OnHoverAction { get; set; }

    public Action<PointerEvent>? OnTapAction { get; set; }

    public Action<PointerEvent>? OnReleaseAction { get; set; }

    public Action<PointerEvent>? OnPointerEnterAction { get; set; }

    public Action<PointerEvent>? OnPointerExitAction { get; set; }

    public Action<PointerEvent>? OnPointerDownAction { get; set; }

    public Action<PointerEvent>? OnPointerUpAction { get; set; }

    public Action<PointerEvent>? OnStopInteractingAction { get; set; }

    public Action<PointerEvent>? OnStartDragAction { get; set; }

    /// <summary>
    /// When set, a tap counts only if more than TapRate seconds have passed since the last one
    /// counted.
    /// </summary>
    public bool UseTapRate { get; set; }

    private static Last Touched => Game.Current.Single<Last>();

    public void OnPointerDown(PointerEvent e)
    {
        (Touched.Handler, _isHolding, _pressTime) = (this, true, Time.Now);
        OnPointerDownAction?.Invoke(e);
        // The action is read now, so one that is set during the wait is not called for this press.
        Loop.Forget(After(() => _isHolding, OnHoldAction, e));
    }

    public void OnPointerUp(PointerEvent e)
    {
        _isHolding = false;
        if (Time.Now - _pressTime < ClickThreshold && (!UseTapRate || Time.Now - _lastTapTime > TapRate))
        {
            _lastTapTime = Time.Now;
            // OnPointerExit clears the handler, so a quick press whose pointer has left the node
            // is no tap.
            if (Touched.Handler is not null && !e.IsDragging)
            {
                OnTapAction?.Invoke(e);
            }
        }

        if (e.IsDragging)
        {
            OnStartDragAction?.Invoke(e);
        }

        OnPointerUpAction?.Invoke(e);
        OnReleaseAction?.Invoke(e);
        OnStopInteractingAction?.Invoke(e);
    }

    public void OnPointerEnter(PointerEvent e)
    {
        // The former handler is told before it is replaced, as it can't be reached through the
        // record afterwards.
        Touched.Handler?.OnStopInteractingAction?.Invoke(e);
        Touched.Handler = this;
        OnPointerEnterAction?.Invoke(e);
        Loop.Forget(After(static () => Touched.Handler is not null, OnHoverAction, e));
    }

    public void OnPointerExit(PointerEvent e)
    {
        Touched.Handler = null;
        OnPointerExitAction?.Invoke(e);
        OnReleaseAction?.Invoke(e);
        OnStopInteractingAction?.Invoke(e);
    }

    /// <summary>
    /// Clears the record only if it names this handler, so another one's touch survives.
    /// </summary>
    protected override void OnDestroy() => Touched.Handler = Touched.Handler == this ? null : Touched.Handler;

    private async Task After(Func<bool> isStillSo, Action<PointerEvent>? action, PointerEvent e)
    {
        await Loop.Seconds(ClickThreshold, Token);
        if (isStillSo())
        {
            action?.Invoke(e);
        }
    }

    /// <summary>The one that was touched last, of all in the game.</summary>
    private sealed class Last
    {
        public PointerEventHandler? Handler { get; set; }
    }
}
