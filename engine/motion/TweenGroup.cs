/*
 * Keeps a list of tweens, filled and emptied through Add and Remove, and passes a pause, resume or
 * kill on to all of them.
 */
namespace Zerin.Engine;

/// <summary>Movements that are stopped and resumed together.</summary>
public sealed class TweenGroup
{
    private readonly List<Tween> _running = [];

    public void PauseAll()
    {
        foreach (var tween in _running)
        {
            tween.Pause();
        }
    }

    /// <summary>Gives the number of movements that went on.</summary>
    public int ResumeAll()
    {
        var count = 0;
        foreach (var tween in _running)
        {
            // Asked before Resume, so that paused movements are counted.
            count += tween.IsPaused ? 1 : 0;
            tween.Resume();
        }

        return count;
    }

    public void KillAll()
    {
        // Ends when the list is empty, so each Kill must lead to Remove.
        while (_running.Count > 0)
        {
            _running[^1].Kill();
        }
    }

    internal void Add(Tween tween) => _running.Add(tween);

    internal void Remove(Tween tween) => _running.Remove(tween);
}
