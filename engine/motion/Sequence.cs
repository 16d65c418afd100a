/*
 * Plays tweens and calls on one shared timeline, itself a tween whose value is the time. The
 * building methods place items by start time and lengthen Seconds. While it runs, the base class
 * turns its time into a share, Show turns that into seconds, and GoTo moves each part to its own
 * local time and fires the calls that are due. Parts have this sequence as Owner and are killed
 * when it ends.
 */
namespace Zerin.Engine;

/// <summary>
/// Movements one after another and beside each other, as one. It starts by itself. When something else takes over one
/// of its values, it goes on without that movement.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Item> _items = [];
    private float _lastStart;
    private double _now;

    /// <summary>
    /// Linear keeps the timeline even; another ease would bend the time of all parts.
    /// </summary>
    public Sequence() : base(null, "", 0, Ease.Linear, null) { }

    /// <summary>
    /// Gone only when there are movements and all their targets are gone; a sequence of waits and
    /// calls alone never is.
    /// </summary>
    internal override bool IsTargetGone
    {
        get
        {
            var hasMovements = false;
            for (var i = 0; i < _items.Count; i++)
            {
                if (_items[i].Tween is { } tween)
                {
                    hasMovements = true;
                    if (!tween.IsTargetGone)
                    {
                        return false;
                    }
                }
            }

            return hasMovements;
        }
    }

    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>Starts it together with the one added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>
    /// The length is taken from the part now, so set its delay and repeats before adding it.
    /// Appending 0.5 seconds, joining 1 second and appending again gives the starts 0, 0 and 1.
    /// </summary>
    public Sequence Insert(float atSeconds, Tween tween)
    {
        if (double.IsInfinity(tween.SecondsInAll))
        {
            throw new ArgumentException("An endless movement can't be part of a sequence. Repeat the sequence.", nameof(tween));
        }

        tween.Owner = this;
        _lastStart = atSeconds;
        Add(new(atSeconds, tween, null));
        Seconds = Math.Max(Seconds, atSeconds + (float)tween.SecondsInAll);
        return this;
    }

    /// <summary>
    /// Moves the end but not the last start, so a Join after it still goes with the movement added
    /// before.
    /// </summary>
    public Sequence Wait(float seconds)
    {
        Seconds += seconds;
        return this;
    }

    public Sequence Call(Action action)
    {
        Add(new(Seconds, null, action));
        return this;
    }

    /// <summary>
    /// Ends the whole only if this call stopped a part and no other still runs; calls not reached
    /// by then are dropped.
    /// </summary>
    internal override void KillPartsOf(object target)
    {
        var (isHit, isAnythingLeft) = (false, false);
        foreach (var item in _items)
        {
            if (item.Tween is { IsRunning: true } tween)
            {
                tween.KillPartsOf(target);
                isHit |= !tween.IsRunning;
                isAnythingLeft |= tween.IsRunning;
            }
        }

        if (isHit && !isAnythingLeft)
        {
            Kill();
        }
    }

    internal override void End()
    {
        base.End();
        foreach (var item in _items)
        {
            item.Tween?.Kill();
        }
    }

    private protected override void Show(float share) => GoTo(share * (double)Seconds);

    /// <summary>
    /// Goes to the exact end first, so that a long step skips no item. Without back and forth it
    /// then rewinds to 0, which resets parts and calls for the next pass.
    /// </summary>
    private protected override void EndPass(bool backAndForth, bool wasForward)
    {
        GoTo(wasForward ? Seconds : 0);
        if (!backAndForth)
        {
            GoTo(0);
        }
    }

    /// <summary>
    /// Keeps the list sorted by start; items with the same start stay in the order they were added.
    /// </summary>
    private void Add(Item item)
    {
        var place = _items.Count;
        while (place > 0 && _items[place - 1].Start > item.Start)
        {
            place--;
        }

        _items.Insert(place, item);
    }

    private void GoTo(double now)
    {
        // Going back visits the items from last to first, so where several moved the same value,
        // the earliest sets it last.
        var isForward = now >= _now;
        _now = now;
        for (var i = 0; i < _items.Count && IsRunning; i++)
        {
            var item = _items[isForward ? i : _items.Count - 1 - i];
            if (item.Tween is { } tween)
            {
                tween.MoveTo(now - item.Start);
            }
            else if (!isForward)
            {
                // Going back fires nothing, but makes calls ready to fire again. Subtracting the
                // tolerance lets a rewind to 0 reset even a call at 0.
                item.IsCalled &= item.Start <= now - ToleranceSeconds;
            }
            else if (!item.IsCalled && item.Start <= now + ToleranceSeconds)
            {
                item.IsCalled = true;
                Guard.Run(static call => call?.Invoke(), item.Action, "a call of a sequence");
            }
        }
    }

    private sealed class Item(float start, Tween? tween, Action? action)
    {
        public float Start { get; } = start;
        public Tween? Tween { get; } = tween;
        public Action? Action { get; } = action;
        public bool IsCalled { get; set; }
    }
}
