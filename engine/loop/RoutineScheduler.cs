namespace Zerin.Engine;

/// <summary>
/// Runs routines that outlive scenes until they end or are killed. A routine yields 0 to go on the next time, or what
/// <see cref="WaitForSeconds"/> and <see cref="WaitUntil"/> give.
/// </summary>
public sealed class RoutineScheduler
{
    private const int StepsOfSlowUpdate = 9;

    private readonly List<ScheduledRoutine> _routines = [];
    private Func<bool>? _condition;

    public static RoutineScheduler Current => Game.Current.Routines;

    /// <summary>Runs up to the first yield at once.</summary>
    public ScheduledRoutine Start(
        IEnumerator<float> steps, RoutineSegment segment = RoutineSegment.Update, string? tag = null)
    {
        var routine = new ScheduledRoutine(steps, segment, tag);
        _routines.Add(routine);
        GoOn(routine);
        return routine;
    }

    /// <summary>To be yielded: goes on after that much game time.</summary>
    public static float WaitForSeconds(float seconds) => Math.Max(0, seconds);

    /// <summary>To be yielded: goes on when the condition holds, as at the end of another routine or of a load.</summary>
    public float WaitUntil(Func<bool> condition)
    {
        _condition = condition;
        return 0;
    }

    /// <summary>Pauses all, or those with the tag, and gives their number.</summary>
    public int Pause(string? tag = null) => Change(tag, static routine => !routine.IsPaused, static routine => routine.IsPaused = true);

    public int Resume(string? tag = null) => Change(tag, static routine => routine.IsPaused, static routine => routine.IsPaused = false);

    public int Kill(string? tag = null) => Change(tag, static _ => true, static routine => routine.IsRunning = false);

    public int Kill(ScheduledRoutine routine)
    {
        var count = routine.IsRunning ? 1 : 0;
        routine.IsRunning = false;
        return count;
    }

    internal void Step(RoutineSegment segment, float seconds)
    {
        if (_routines.Count == 0)
        {
            return;
        }

        var isSlowTurn = segment == RoutineSegment.Update && Time.StepCount % StepsOfSlowUpdate == 0;
        var count = _routines.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = _routines[i];
            if (routine.IsRunning && !routine.IsPaused)
            {
                if (routine.Segment == segment)
                {
                    Wait(routine, seconds);
                }
                else if (isSlowTurn && routine.Segment == RoutineSegment.SlowUpdate)
                {
                    Wait(routine, seconds * StepsOfSlowUpdate);
                }
            }
        }

        _routines.RemoveAll(static routine => !routine.IsRunning);
    }

    private void Wait(ScheduledRoutine routine, float seconds)
    {
        routine.SecondsLeft -= seconds;
        if (routine.SecondsLeft < 0.0001f)
        {
            GoOn(routine);
        }
    }

    private void GoOn(ScheduledRoutine routine)
    {
        if (!Guard.Run(static call => call.Owner.Advance(call.Routine), (Owner: this, Routine: routine), "a routine"))
        {
            routine.IsRunning = false;
        }
    }

    private void Advance(ScheduledRoutine routine)
    {
        if (routine.Condition?.Invoke() == false)
        {
            return;
        }

        if (routine.Steps.MoveNext())
        {
            // Taken away, or a routine that starts another one would wait for the other one's condition too.
            (routine.SecondsLeft, routine.Condition, _condition) = (routine.Steps.Current, _condition, null);
        }
        else
        {
            routine.IsRunning = false;
        }
    }

    private int Change(string? tag, Func<ScheduledRoutine, bool> isMeant, Action<ScheduledRoutine> change)
    {
        var count = 0;
        foreach (var routine in _routines)
        {
            if (routine.IsRunning && (tag is null || routine.Tag == tag) && isMeant(routine))
            {
                change(routine);
                count++;
            }
        }

        return count;
    }
}
