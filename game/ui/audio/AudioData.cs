namespace App.Audio;

/// <summary>All volumes lie between 0 and 1.</summary>
public sealed class AudioData : Zerin.State.State
{
    public float MasterVolume { get; set; }
    public bool IsMasterMuted { get; set; }
    public float SfxVolume { get; set; }
    public bool IsSfxMuted { get; set; }
    public float VoiceVolume { get; set; }
    public bool IsVoiceMuted { get; set; }

    /// <summary>The player's choice, to which fades return.</summary>
    public float DefaultBGMVolume { get; set; }

    /// <summary>Moves while the music fades.</summary>
    public float BgmVolume { get; set; }
    public bool IsBgmMuted { get; set; }
    public float VideoVolume { get; set; }
    public bool IsVideoMuted { get; set; }
    public AudioSourceState BgmSourceState { get; set; } = AudioSourceState.Playing;

    public override string ToString() => $"""
        Master - Muted: {IsMasterMuted}, Volume: {MasterVolume}
                        Sfx - Muted: {IsSfxMuted}, Volume: {SfxVolume}
                        Voice - Muted: {IsVoiceMuted}, Volume: {VoiceVolume}
                        Bgm - Muted: {IsBgmMuted}, Volume: {BgmVolume}
                        Video - Muted: {IsVideoMuted}, Volume: {VideoVolume}
        """;
}
