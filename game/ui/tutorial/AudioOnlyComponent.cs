/*
 * Holds a tutorial step in its start until its voice clip and one more second have passed;
 * completing takes no time. Both flags only ever turn true, so an instance serves one run.
 */
using Zerin.Engine;

namespace App.TutorialSequencer.Scripts.Components.TutorialSequenceComponents;

/// <summary>Something is only said, and there is time to take a breath.</summary>
public sealed class AudioOnlyComponent : TutorialSequenceComponent
{
    private const float BreathSeconds = 1;

    private bool _isStartFinished;
    private bool _isCompleteFinished;

    public override bool IsStartFinished => _isStartFinished;

    public override bool IsCompleteFinished => _isCompleteFinished;

    public override void OnStart(CancellationToken ct) => Loop.Forget(Wait(ct));

    public override void OnComplete(CancellationToken ct) => _isCompleteFinished = true;

    private async Task Wait(CancellationToken ct)
    {
        // A clip of 3 seconds makes the start last 4. Without a clip nothing is awaited, and the
        // start has finished before OnStart returns.
        if (AudioClip is { } voice)
        {
            await Loop.Seconds(voice.Length + BreathSeconds, ct);
        }

        _isStartFinished = true;
    }
}
