/*
 * Drives the tweens that have no owner: Step moves them and then drops those that have ended or
 * gained an owner, and CatchUp moves those enlisted after Step within the same step. Both go
 * through Move, which begins what is due before it moves anything. Besides that list, the tweens
 * of one target form a chain through NextOfTarget, with its head in a dictionary. TakeOver ends
 * rivals in the chain and puts the new tween at its head; LetGo unlinks one.
 */
namespace Zerin.Engine;

/// <summary>Moves all tweens on, once a step, and sees to it that only one of them moves a value.</summary>
internal sealed class TweenRunner
{
    private readonly List<Tween> _tweens = [];
    /// <summary>
    /// Targets are matched by identity, so two objects that are equal by Equals keep separate
    /// chains.
    /// </summary>
    private readonly Dictionary<object, Tween> _firstOfTarget = new(ReferenceEqualityComparer.Instance);
    private bool _hasLatecomers;
    private long _lastStep;

    public void Enlist(Tween tween)
    {
        _tweens.Add(tween);
        tween.IsLate = _lastStep == Game.Current.StepCount;
        _hasLatecomers |= tween.IsLate;
    }

    /// <summary>
    /// Makes up for the last step with the tweens that began after its movements. So every tween ends before a wait of
    /// the same length.
    /// </summary>
    public void CatchUp(float seconds)
    {
        if (_hasLatecomers)
        {
            _hasLatecomers = false;
            Move(seconds, onlyLate: true);
            for (var i = 0; i < _tweens.Count; i++)
            {
                _tweens[i].IsLate = false;
            }
        }
    }

    public void Step(float seconds)
    {
        _lastStep = Game.Current.StepCount;
        Move(seconds, onlyLate: false);
        _tweens.RemoveAll(static tween => tween is not { Owner: null, IsRunning: true });
    }

    public void Kill(object target)
    {
        // Runs backwards, so a tween enlisted meanwhile lands behind the index and isn't visited.
        for (var i = _tweens.Count - 1; i >= 0; i--)
        {
            if (_tweens[i] is { Owner: null, IsRunning: true } tween)
            {
                tween.KillPartsOf(target);
            }
        }
    }

    /// <summary>Ends what has moved the same value until now.</summary>
    public void TakeOver(Tween tween)
    {
        if (tween.Target is not { } target)
        {
            return;
        }

        for (var other = _firstOfTarget.GetValueOrDefault(target); other is not null;)
        {
            // Read before Kill, because LetGo clears NextOfTarget and the walk would stop there.
            var next = other.NextOfTarget;
            // A new "place" ends "place.x" and "place.y"; a new "place.x" ends "place" but leaves
            // "place.y" running.
            if (Covers(other.Property, tween.Property) || Covers(tween.Property, other.Property))
            {
                other.Kill();
            }

            other = next;
        }

        tween.NextOfTarget = _firstOfTarget.GetValueOrDefault(target);
        _firstOfTarget[target] = tween;
    }

    public void LetGo(Tween tween)
    {
        if (tween.Target is not { } target || !_firstOfTarget.TryGetValue(target, out var before))
        {
            return;
        }

        if (before == tween)
        {
            if (tween.NextOfTarget is null)
            {
                // The key goes with its last tween, or the dictionary would keep the target in
                // memory.
                _firstOfTarget.Remove(target);
            }
            else
            {
                _firstOfTarget[target] = tween.NextOfTarget;
            }
        }
        else
        {
            while (before.NextOfTarget is { } next && next != tween)
            {
                before = next;
            }

            // For a tween that LetGo has unlinked already, the walk stops at the last one and null
            // replaces null.
            before.NextOfTarget = tween.NextOfTarget;
        }

        tween.NextOfTarget = null;
    }

    // "place" covers "place.x", but not "places".
    private static bool Covers(string whole, string part) =>
        part.StartsWith(whole, StringComparison.Ordinal) && (part.Length == whole.Length || part[whole.Length] == '.');

    private static bool IsDue(Tween tween, bool onlyLate)
    {
        if (tween.Owner is not null || !tween.IsRunning || (onlyLate && !tween.IsLate))
        {
            return false;
        }

        if (tween.IsTargetGone)
        {
            tween.End();
            return false;
        }

        return true;
    }

    private void Move(float seconds, bool onlyLate)
    {
        // The count is fixed first, so tweens enlisted during the pass wait for a later one.
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            if (IsDue(_tweens[i], onlyLate) &&
                !Guard.Run(static move => move.Tween.BeginIfDue(move.Seconds), (Tween: _tweens[i], Seconds: seconds), "a movement"))
            {
                _tweens[i].End();
            }
        }

        for (var i = 0; i < count; i++)
        {
            // Asked anew, as the first loop may have ended this tween.
            if (IsDue(_tweens[i], onlyLate) &&
                !Guard.Run(static move => move.Tween.Step(move.Seconds), (Tween: _tweens[i], Seconds: seconds), "a movement"))
            {
                _tweens[i].End();
            }
        }
    }
}
