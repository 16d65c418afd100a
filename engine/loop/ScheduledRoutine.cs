/*
 * Carries one routine's step iterator with its segment, tag, flags and current wait in seconds or
 * as a condition; it runs nothing itself, and only code in the assembly can change its state.
 */
namespace Zerin.Engine;

/// <summary>A routine that belongs to no component.</summary>
public sealed class ScheduledRoutine
{
    internal ScheduledRoutine(IEnumerator<float> steps, RoutineSegment segment, string? tag) =>
        (Steps, Segment, Tag) = (steps, segment, tag);

    public RoutineSegment Segment { get; }
    public string? Tag { get; }
    public bool IsPaused { get; internal set; }
    public bool IsRunning { get; internal set; } = true;

    internal IEnumerator<float> Steps { get; }
    internal float SecondsLeft { get; set; }
    internal Func<bool>? Condition { get; set; }
}
