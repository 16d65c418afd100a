using App.Services.Content;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;

namespace Zerin.AudioServices.V1.Core;

public sealed class RuntimeSoundBank(SoundBank soundBank, LoadedAssets clips, ISoundFactory soundFactory) : IRuntimeSoundBank
{
    private readonly Dictionary<string, ISound> _cachedSounds = [];

    public ISound? GetSound(string name)
    {
        if (_cachedSounds.GetValueOrDefault(name) is { IsDestroyed: false } known)
        {
            return known;
        }

        if (soundBank.GetSoundConfig(name) is not { } config)
        {
            return null;
        }

        var sound = soundFactory.CreateSound($"{soundBank.Name}-{name}", clips.Get<AudioClip>(config.SelectedAudioClip), config);
        config.SelectNextAudioClip();
        if (config.OverlapType != AudioOverlapType.CreateNew)
        {
            _cachedSounds[name] = sound;
        }

        return sound;
    }

    public bool HasSound(string name) => soundBank.GetSoundConfig(name) is not null;

    public void Dispose() => clips.Release();
}
