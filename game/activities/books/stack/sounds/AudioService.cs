/*
 * Keeps mixers by key and searches them for groups. SoundFactory asks GetMixerGroup for the group
 * that a sound's output channel belongs to.
 */
using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;

namespace Zerin.AudioServices.V1.Core;

/// <summary>Begins with the one mixer of the game.</summary>
public sealed class AudioService : IAudioService
{
    private readonly Dictionary<string, AudioMixer> _audioMixers = new() { ["default"] = AudioMixer.Default };

    /// <summary>
    /// A mixer already bound to the key is replaced.
    /// </summary>
    public void BindAudioMixer(string key, AudioMixer mixer) => _audioMixers[key] = mixer;

    public void UnbindAudioMixer(string key) => _audioMixers.Remove(key);

    public AudioMixer? GetAudioMixer(string key) => _audioMixers.GetValueOrDefault(key);

    public MixerGroup? GetMixerGroup(string subPath) => _audioMixers.Values.Select(mixer => mixer.Find(subPath)).FirstOrDefault(static group => group is not null);
}
