namespace Zerin.AudioServices.V1.Core;

/// <summary>A table of sounds, which is an asset itself.</summary>
public sealed record SoundBank(string Name, IReadOnlyList<SoundConfig> SoundConfigs)
{
    public SoundConfig? GetSoundConfig(string name) => SoundConfigs.FirstOrDefault(config => config.SoundName == name);
}
