/*
 * Turns the names of a loaded bank into sounds. GetSound gives back the sound it made before while
 * that one lives. Otherwise it makes one from the older registry or from the configurations, by
 * the bank's version, and keeps it unless its way to overlap is CreateNew.
 */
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

        var sound = soundBank.Version == 1 ? MakeRegistered(name) : MakeConfigured(name);
        // Null fails this test too, so an unknown name is looked up again next time.
        if (sound is { OverlapType: not AudioOverlapType.CreateNew })
        {
            _cachedSounds[name] = sound;
        }

        return sound;
    }

    public bool HasSound(string name) => soundBank.HasSound(name);

    public ISoundConfig[] GetAllConfigs() => soundBank.GetAllConfigs();

    /// <summary>
    /// Frees the recordings only; sounds already given out aren't unloaded here.
    /// </summary>
    public void Dispose() => clips.Release();

    private ISound? MakeRegistered(string name)
    {
        if (soundBank.GetSoundRegistry(name) is not { } entry)
        {
            return null;
        }

        var sound = soundFactory.CreateSound($"{soundBank.Name}-{name}", clips.Get<AudioClip>(entry.AssetPath));
        sound.SoundType = entry.SoundType;
        return sound;
    }

    private ISound? MakeConfigured(string name)
    {
        if (soundBank.GetSoundConfig(name) is not { } config)
        {
            return null;
        }

        var sound = soundFactory.CreateSound($"{soundBank.Name}-{name}", clips.Get<AudioClip>(config.SelectedAudioClip), config);
        // Moves on after the clip is taken: with CreateNew and Sequential, three recordings go out
        // as 0, 1, 2, 0.
        config.SelectNextAudioClip();
        return sound;
    }
}
