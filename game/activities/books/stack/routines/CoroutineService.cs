using Zerin.CoroutineServices.V1.Core;
using Zerin.CoroutineServices.V1.Interfaces;
using Zerin.Engine;

namespace Zerin.CoroutineServices.V1;

/// <summary>Hands everything to the engine's scheduler.</summary>
public sealed class CoroutineService : ICoroutineService
{
    private static RoutineScheduler Scheduler => RoutineScheduler.Current;

    public ICoroutineHandle? RunCoroutine(IEnumerator<float>? coroutine) => RunCoroutine(coroutine, Segment.Update);

    public ICoroutineHandle? RunCoroutine(IEnumerator<float>? coroutine, string tag) => RunCoroutine(coroutine, Segment.Update, tag);

    public ICoroutineHandle? RunCoroutine(IEnumerator<float>? coroutine, Segment timing) => RunCoroutine(coroutine, timing, null);

    public ICoroutineHandle? RunCoroutine(IEnumerator<float>? coroutine, Segment timing, string? tag) =>
        coroutine is null ? null : new Handle(Scheduler.Start(coroutine, (RoutineSegment)timing, tag));

    public int PauseCoroutines() => Scheduler.Pause();

    public int PauseCoroutines(string tag) => Scheduler.Pause(tag);

    public int ResumeCoroutines() => Scheduler.Resume();

    public int ResumeCoroutines(string tag) => Scheduler.Resume(tag);

    public void KillAllCoroutines() => Scheduler.Kill();

    public int KillCoroutines(ICoroutineHandle? handle) => handle is Handle { Routine: var routine } ? Scheduler.Kill(routine) : 0;

    public int KillCoroutines(string tag) => Scheduler.Kill(tag);

    public int KillCoroutines(ICoroutineHandle handle, string tag) => handle is Handle { Routine.Tag: var own } && own == tag ? KillCoroutines(handle) : 0;

    public float WaitUntilDone(ICoroutineHandle otherCoroutine) => Scheduler.WaitUntil(() => otherCoroutine is not Handle { Routine.IsRunning: true });

    public float WaitUntilDone(Func<bool> condition) => Scheduler.WaitUntil(condition);

    public float WaitUntilDone(Task operation) => Scheduler.WaitUntil(() => operation.IsCompleted);

    public float WaitForSeconds(float waitTime) => RoutineScheduler.WaitForSeconds(waitTime);

    private sealed record Handle(ScheduledRoutine Routine) : ICoroutineHandle;
}
