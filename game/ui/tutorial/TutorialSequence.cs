using App.Audio;
using App.TutorialSequencer.Scripts.Components;
using Zerin.Engine;

namespace App.TutorialSequencer.Scripts;

/// <summary>
/// Shows a child what to do, step by step, over a game that is running. Each step ends when the next one begins; the last
/// one with <see cref="End"/>.
/// </summary>
public sealed class TutorialSequence(IAudioPlayer audioPlayer)
{
    private TutorialSequenceComponent? _currentSequence;
    private bool _isPlayingSequence;

    public TutorialSequence(IEnumerable<TutorialSequenceComponent> components, IAudioPlayer audioPlayer) : this(audioPlayer)
    {
        foreach (var component in components)
        {
            AddSequenceComponent(component);
        }
    }

    public Queue<TutorialSequenceComponent> Components { get; } = [];

    /// <summary>What is to be done now; null between the steps.</summary>
    public AudioClip? Voice => _currentSequence?.AudioClip;

    public void AddSequenceComponent(TutorialSequenceComponent component) => Components.Enqueue(component);

    /// <summary>Ends when the last step has been done. That one stays as it is until <see cref="End"/>.</summary>
    public async Task BeginSequence(CancellationToken ct)
    {
        if (_isPlayingSequence)
        {
            Log.Warning("Sequence is already playing!");
            return;
        }

        _isPlayingSequence = true;
        try
        {
            while (Components.Count > 0)
            {
                await Loop.Until(() => !audioPlayer.GetVoiceAudioSource().IsPlaying, ct); // What the child has just touched is heard to its end.
                await End(ct);
                _currentSequence = Components.Dequeue();
                if (_currentSequence.AudioClip is { } voice)
                {
                    audioPlayer.PlayVoice(voice);
                }

                await _currentSequence.Start(ct);
            }
        }
        finally
        {
            _isPlayingSequence = false;
        }
    }

    /// <summary>Gives the scene back to the child.</summary>
    public async Task End(CancellationToken ct)
    {
        if (_currentSequence is { } last)
        {
            _currentSequence = null;
            await last.Complete(ct);
        }
    }
}
