/*
 * Keeps one current entry and a queue behind it. Step moves the time on, tells events and passes
 * to the next entry; Apply then writes the current entry into the shared pose. Handlers called on
 * the way may set or clear this same track, so the code checks that the entry is still current
 * before it goes on.
 */
namespace Zerin.Engine;

/// <summary>Plays entries one after another.</summary>
internal sealed class SkeletonTrack(Skeleton owner, SkeletonPose pose)
{
    private const float ToleranceSeconds = 0.0001f;

    private readonly Queue<SkeletonEntry> _next = new();
    /// <summary>
    /// The animation last started here. It outlives Clear, so that the next Start can still put
    /// back what it moved.
    /// </summary>
    private SkeletonAnimation? _shown;
    private float _shownTime;

    public SkeletonEntry? Current { get; private set; }

    public void Set(SkeletonEntry entry)
    {
        _next.Clear();
        Start(entry, 0);
    }

    public void Add(SkeletonEntry entry)
    {
        if (Current is null)
        {
            Start(entry, 0);
        }
        else
        {
            _next.Enqueue(entry);
        }
    }

    public void Clear()
    {
        _next.Clear();
        Current = null;
    }

    /// <summary>Moves on and says whether that changes the pose.</summary>
    public bool Step(float seconds)
    {
        if (Current is not { } entry)
        {
            return false;
        }

        var before = entry.Time;
        entry.Time += seconds * entry.TimeScale;
        // The tolerance lets a pass end despite rounding: with a length of 1, a time of 0.99995 is
        // the end. An entry moved by hand, at a time scale of 0, doesn't end by itself.
        if (entry.TimeScale != 0 && entry.Time >= entry.Duration - ToleranceSeconds)
        {
            End(entry, before);
        }
        else
        {
            Tell(entry, before, entry.Time);
        }

        // Compares with the time of the last step and not with before, so that a time set by hand
        // in between counts as a change.
        var isChanged = Current != entry || entry.Time != _shownTime;
        _shownTime = Current?.Time ?? 0;
        return isChanged;
    }

    public void Apply()
    {
        if (Current is { } entry)
        {
            for (var i = 0; i < entry.Data.Timelines.Count; i++)
            {
                entry.Data.Timelines[i].Apply(pose, Math.Clamp(entry.Time, 0, entry.Duration));
            }
        }
    }

    private void End(SkeletonEntry entry, float before)
    {
        // What ran past the end is not lost: at 1.25 of a length of 1, the next entry starts at
        // 0.25.
        var over = Math.Max(0, entry.Time - entry.Duration);
        // A completed entry stays current and comes here on later steps, which is how one queued
        // afterwards gets started. Its events must not be told again.
        if (!entry.IsCompleted)
        {
            Tell(entry, before, entry.Duration);
        }

        if (!entry.Loops)
        {
            entry.Time = entry.Duration;
            if (!entry.IsCompleted && Current == entry)
            {
                entry.Complete();
            }
        }
        else
        {
            // The remainder also covers steps longer than a pass: a length of 1 and a time of 2.3
            // give 0.3. A length of 0 would give NaN.
            entry.Time = entry.Duration > 0 ? over % entry.Duration : 0;
        }

        if (Current != entry)
        {
            return;
        }

        if (_next.TryDequeue(out var next))
        {
            Start(next, over);
        }
        else if (entry is { Loops: true, Duration: > 0 })
        {
            // Starts below 0, so that an event at the very beginning of the pass is told too.
            Tell(entry, -1, entry.Time);
        }
    }

    private void Start(SkeletonEntry entry, float time)
    {
        // What only the old animation moved goes back; otherwise a leg would stay in the air after a walk.
        foreach (var line in _shown?.Timelines ?? [])
        {
            line.Reset(pose);
        }

        _shown = entry.Data;
        Current = entry;
        entry.Time = time;
        owner.TellStart(entry);
        if (Current == entry)
        {
            Tell(entry, -1, time);
        }
    }

    private void Tell(SkeletonEntry entry, float after, float until)
    {
        for (var i = 0; i < entry.Data.Events.Count && Current == entry; i++)
        {
            var (at, name) = entry.Data.Events[i];
            // Open at the start and closed at the end, so an event at 0.5 is told by the step that
            // reaches 0.5 and not by the next one.
            if (at > after && at <= until)
            {
                owner.TellEvent(entry, name);
            }
        }
    }
}
