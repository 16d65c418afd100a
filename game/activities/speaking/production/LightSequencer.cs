using Zerin.Engine;

namespace App.SpeechProduction.Scripts.Game;

/// <summary>A pattern that runs through the light bulbs for a while, one step after another.</summary>
/// <param name="cycleTime">Seconds of a step.</param>
/// <param name="totalDuration">Seconds of the whole.</param>
/// <param name="firstStepAfter">Seconds until the first step.</param>
public abstract class LightSequencer(float cycleTime, float totalDuration, float firstStepAfter)
{
    private float _curCycleTime = cycleTime - firstStepAfter;
    private float _totalElapsedTime;

    public Action? OnComplete { get; set; }

    public bool IsComplete { get; private set; }

    public virtual bool CanUpdate() => !IsComplete;

    /// <summary>However long the frame was, it takes one step at most.</summary>
    public virtual void Update(float delta, IReadOnlyList<Renderer> lightBulbs)
    {
        _curCycleTime += delta;
        _totalElapsedTime += delta;
        if (_curCycleTime >= cycleTime)
        {
            _curCycleTime -= cycleTime;
            TakeStep(lightBulbs);
        }

        if (!IsComplete && _totalElapsedTime >= totalDuration)
        {
            IsComplete = true;
            OnComplete?.Invoke();
        }
    }

    protected abstract void TakeStep(IReadOnlyList<Renderer> lightBulbs);
}
