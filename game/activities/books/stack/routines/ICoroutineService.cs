using Zerin.CoroutineServices.V1.Core;

namespace Zerin.CoroutineServices.V1.Interfaces;

/// <summary>Runs work that yields: 0 to go on in the next step, or what one of the waits here gives.</summary>
public interface ICoroutineService
{
    ICoroutineHandle? RunCoroutine(IEnumerator<float>? coroutine);

    ICoroutineHandle? RunCoroutine(IEnumerator<float>? coroutine, string tag);

    ICoroutineHandle? RunCoroutine(IEnumerator<float>? coroutine, Segment timing);

    ICoroutineHandle? RunCoroutine(IEnumerator<float>? coroutine, Segment timing, string? tag);

    int PauseCoroutines();

    int PauseCoroutines(string tag);

    int ResumeCoroutines();

    int ResumeCoroutines(string tag);

    void KillAllCoroutines();

    int KillCoroutines(ICoroutineHandle? handle);

    int KillCoroutines(string tag);

    int KillCoroutines(ICoroutineHandle handle, string tag);

    float WaitUntilDone(ICoroutineHandle otherCoroutine);

    float WaitUntilDone(Func<bool> condition);

    float WaitUntilDone(Task operation);

    float WaitForSeconds(float waitTime);
}
