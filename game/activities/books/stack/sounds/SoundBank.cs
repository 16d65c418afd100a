using Zerin.AudioServices.V1.Interfaces;

namespace Zerin.AudioServices.V1.Core;

/// <summary>A table of sounds, which is an asset itself.</summary>
public sealed record SoundBank(string Name, IReadOnlyList<SoundConfig> SoundConfigs)
{
    /// <summary>The older form. A bank that has any is of version 1, and its configurations don't count.</summary>
    public IReadOnlyList<SoundBankSound> Sounds { get; init; } = [];

    public int Version => Sounds.Count > 0 ? 1 : 2;

    /// <summary>Addresses of all recordings.</summary>
    public IEnumerable<string> AudioClips => Version == 1 ? Sounds.Select(static sound => sound.AssetPath) : SoundConfigs.SelectMany(static config => config.AudioClips);

    public bool HasSound(string name) => Version == 1 ? GetSoundRegistry(name) is not null : GetSoundConfig(name) is not null;

    public SoundBankSound? GetSoundRegistry(string name) => Sounds.FirstOrDefault(sound => sound.Name == name);

    public SoundConfig? GetSoundConfig(string name) => SoundConfigs.FirstOrDefault(config => config.SoundName == name);

    public ISoundConfig[] GetAllConfigs() => [.. SoundConfigs];
}
