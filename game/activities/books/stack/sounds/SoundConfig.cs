/*
 * Describes how a sound is made and remembers which of its recordings comes next. RuntimeSoundBank
 * takes SelectedAudioClip for a new sound and then calls SelectNextAudioClip, so the choice moves
 * on with each sound made, not with each play. A new configuration begins at the first recording,
 * whatever its order.
 */
using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;

namespace Zerin.AudioServices.V1.Core;

public sealed record SoundConfig : ISoundConfig
{
    /// <summary>
    /// Indices not yet drawn in this round of RandomExhaustive; when it is empty, the next draw
    /// begins a new round.
    /// </summary>
    private readonly List<int> _randomAudioClipIndices = [];
    private int _audioClipIndex;
    private AudioClipPlayOrder _clipPlayOrder;

    public required string SoundName { get; init; }

    /// <summary>Addresses of its recordings.</summary>
    public required IReadOnlyList<string> AudioClips { get; init; }

    public string? Layer { get; init; }

    public bool Loop { get; init; }

    public bool DestroyOnComplete { get; init; }

    public float PitchMin { get; init; } = 1;

    public float PitchMax { get; init; } = 1;

    public float VolumeMin { get; init; } = 1;

    public float VolumeMax { get; init; } = 1;

    public float Time { get; init; }

    public AudioOverlapType OverlapType { get; init; }

    public AudioOutputChannel OutputChannel { get; init; }

    public AudioClipPlayOrder ClipPlayOrder
    {
        get => _clipPlayOrder;
        init => _clipPlayOrder = value;
    }

    /// <summary>The recording that the next sound takes.</summary>
    public string SelectedAudioClip => AudioClips.ElementAtOrDefault(_audioClipIndex) ?? "";

    /// <summary>Begins anew, unless the order is the same.</summary>
    public void SetClipPlayOrder(AudioClipPlayOrder order)
    {
        if (order == _clipPlayOrder)
        {
            return;
        }

        (_clipPlayOrder, _audioClipIndex) = (order, 0);
        _randomAudioClipIndices.Clear();
        if (order is AudioClipPlayOrder.Random or AudioClipPlayOrder.RandomExhaustive)
        {
            SelectNextAudioClip();
        }
    }

    /// <summary>
    /// With three recordings Sequential goes 0, 1, 2, 0, Random may give the same one twice
    /// running, and Default stays at 0. The test for no recordings comes first, as the remainder
    /// would otherwise divide by zero.
    /// </summary>
    public void SelectNextAudioClip() => _audioClipIndex = ClipPlayOrder switch
    {
        _ when AudioClips.Count == 0 => 0,
        AudioClipPlayOrder.Sequential => (_audioClipIndex + 1) % AudioClips.Count,
        AudioClipPlayOrder.Random => Dice.Int(0, AudioClips.Count),
        AudioClipPlayOrder.RandomExhaustive => DrawOne(),
        _ => 0,
    };

    private int DrawOne()
    {
        if (_randomAudioClipIndices.Count == 0)
        {
            _randomAudioClipIndices.AddRange(Enumerable.Range(0, AudioClips.Count));
        }

        var drawn = _randomAudioClipIndices[Dice.Int(0, _randomAudioClipIndices.Count)];
        // Removes by value, not by position; that hits the right entry because each index is in
        // the list once.
        _randomAudioClipIndices.Remove(drawn);
        return drawn;
    }
}
