using Zerin.AudioServices.V1.Core;

namespace Zerin.AudioServices.V1.Interfaces;

/// <summary>How a sound is made each time: the ranges are drawn from anew.</summary>
public interface ISoundConfig
{
    string SoundName { get; }

    string? Layer { get; }

    bool Loop { get; }

    bool DestroyOnComplete { get; }

    float PitchMin { get; }

    float PitchMax { get; }

    float VolumeMin { get; }

    float VolumeMax { get; }

    /// <summary>Where it begins, in seconds.</summary>
    float Time { get; }

    AudioOverlapType OverlapType { get; }

    AudioOutputChannel OutputChannel { get; }

    AudioClipPlayOrder ClipPlayOrder { get; }
}
