namespace Zerin.Engine;

/// <summary>
/// The one mixer of the game, "audio_mixer_default": the groups BGM, SFX, Voice and Video below a master. Volumes are
/// set in decibels: 0 leaves a sound as it is, -80 is silence. Loud music and effects make room while a voice speaks.
/// </summary>
public sealed class AudioMixer
{
    private const float LoudestMusicBehindVoice = 0.125f; // -18 dB
    private const float LoudestEffectBehindVoice = 0.25f; // -12 dB
    private const float SecondsToMakeRoom = 0.08f;
    private const float SecondsToComeBack = 0.8f;

    private float _room;

    public static AudioMixer Default => Game.Current.Single<AudioMixer>();

    public IReadOnlyList<MixerGroup> Groups { get; } =
        [new("Master", "master"), new("BGM", "bgm"), new("SFX", "sfx"), new("Voice", "voice"), new("Video", "video")];

    /// <summary>By name, or by a path that ends in it, such as "Master/BGM".</summary>
    public MixerGroup? Find(string path) => Groups.FirstOrDefault(group => group.Name == path.Split('/')[^1]);

    /// <summary>Parameters are "master", "bgm", "sfx", "voice" and "video".</summary>
    public bool SetFloat(string parameter, float decibels)
    {
        var group = Groups.FirstOrDefault(group => group.Parameter == parameter);
        if (group is not null)
        {
            group.Decibels = decibels;
        }

        return group is not null;
    }

    public bool GetFloat(string parameter, out float decibels)
    {
        var group = Groups.FirstOrDefault(group => group.Parameter == parameter);
        decibels = group?.Decibels ?? 0;
        return group is not null;
    }

    /// <summary>What a group's sounds are multiplied with in the end; no group means the master alone.</summary>
    internal float GainOf(MixerGroup? group)
    {
        var master = Groups[0];
        return group is null || group == master ? master.Gain : master.Gain * group.Name switch
        {
            "BGM" => BehindVoice(group.Gain, LoudestMusicBehindVoice),
            "SFX" => BehindVoice(group.Gain, LoudestEffectBehindVoice),
            _ => group.Gain,
        };
    }

    internal void Step(bool isVoiceHeard, float seconds) =>
        _room = Math.Clamp(_room + (isVoiceHeard ? seconds / SecondsToMakeRoom : -seconds / SecondsToComeBack), 0, 1);

    private float BehindVoice(float gain, float loudest) => gain - (Math.Max(0, gain - loudest) * _room);
}
