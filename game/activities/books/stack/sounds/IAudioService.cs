using Zerin.Engine;

namespace Zerin.AudioServices.V1.Interfaces;

/// <summary>Knows the mixers by which sounds get out.</summary>
public interface IAudioService
{
    void BindAudioMixer(string key, AudioMixer mixer);

    void UnbindAudioMixer(string key);

    AudioMixer? GetAudioMixer(string key);

    /// <summary>The first group of that name in any of the mixers.</summary>
    MixerGroup? GetMixerGroup(string subPath);
}
