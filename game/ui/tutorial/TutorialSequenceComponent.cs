using Zerin.Engine;

namespace App.TutorialSequencer.Scripts.Components;

/// <summary>A step. Its sub-components begin and end together with it.</summary>
public abstract class TutorialSequenceComponent
{
    public event Action? OnStartFinished;

    public event Action? OnCompleteFinished;

    /// <summary>Said when the step begins.</summary>
    public AudioClip? AudioClip { get; set; }

    public List<TutorialSequenceComponent> SubComponents { get; } = [];

    public abstract bool IsStartFinished { get; }

    public abstract bool IsCompleteFinished { get; }

    private TutorialSequenceComponent[] All => [this, .. SubComponents];

    /// <param name="ct">Ends with the scene, as all that the step begins.</param>
    public abstract void OnStart(CancellationToken ct);

    public abstract void OnComplete(CancellationToken ct);

    public async Task Start(CancellationToken ct)
    {
        var all = All;
        Array.ForEach(all, component => component.OnStart(ct));
        await Loop.Until(() => Array.TrueForAll(all, static component => component.IsStartFinished), ct);
        OnStartFinished?.Invoke();
        OnStartFinished = null;
    }

    public async Task Complete(CancellationToken ct)
    {
        var all = All;
        Array.ForEach(all, component => component.OnComplete(ct));
        await Loop.Until(() => Array.TrueForAll(all, static component => component.IsCompleteFinished), ct);
        OnCompleteFinished?.Invoke();
        OnCompleteFinished = null;
    }

    /// <summary>Puts something from a template into the scene. Null when it can't be had: then the step does without it.</summary>
    protected static async Task<T?> Make<T>(string address, CancellationToken ct) where T : class
    {
        var template = Assets.Load<NodeTemplate>(address);
        try
        {
            return (await template.Wait().WaitAsync(ct))?.Instantiate<T>();
        }
        finally
        {
            template.Release();
        }
    }
}
