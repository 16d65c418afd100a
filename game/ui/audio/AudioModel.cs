using Zerin.State;

namespace App.Audio;

/// <summary>Holds the volumes and tells of every change.</summary>
public sealed class AudioModel() : Model<AudioData>(new AudioData())
{
    public float BgmVolume => State.BgmVolume;
    public float SfxVolume => State.SfxVolume;
    public bool IsBgmMute => State.IsBgmMuted;
    public bool IsSfxMute => State.IsSfxMuted;
    public float DefaultBgmVolume => State.DefaultBGMVolume;
    public AudioSourceState BgmSourceState => State.BgmSourceState;

    public void ChangeMasterVolume(float value) => Change(state => state.MasterVolume = Fitted(value));

    public void ChangeSfxVolume(float value) => Change(state => state.SfxVolume = Fitted(value));

    public void ChangeVoiceVolume(float value) => Change(state => state.VoiceVolume = Fitted(value));

    public void ChangeBgmVolume(float value) => Change(state => state.BgmVolume = Fitted(value));

    public void ChangeVideoVolume(float value) => Change(state => state.VideoVolume = Fitted(value));

    public void ChangeDefaultBGMVolume(float value)
    {
        State.DefaultBGMVolume = Fitted(value);
        ChangeBgmVolume(value);
    }

    public void SetMasterMute(bool muted) => Change(state => state.IsMasterMuted = muted);

    public void SetSfxMute(bool muted) => Change(state => state.IsSfxMuted = muted);

    public void SetVoiceMute(bool muted) => Change(state => state.IsVoiceMuted = muted);

    public void SetBgmMute(bool muted) => Change(state => state.IsBgmMuted = muted);

    public void SetVideoMute(bool muted) => Change(state => state.IsVideoMuted = muted);

    public void ToggleMasterMute() => SetMasterMute(!State.IsMasterMuted);

    public void ToggleSfxMute() => SetSfxMute(!State.IsSfxMuted);

    public void ToggleVoiceMute() => SetVoiceMute(!State.IsVoiceMuted);

    public void ToggleBgmMute() => SetBgmMute(!State.IsBgmMuted);

    public void ToggleVideoMute() => SetVideoMute(!State.IsVideoMuted);

    /// <summary>Changes nothing that can be heard, so nobody is told.</summary>
    public void UpdateBgmSourceState(AudioSourceState sourceState) => State.BgmSourceState = sourceState;

    private static float Fitted(float value) => Math.Clamp(value, 0, 1);

    private void Change(Action<AudioData> change)
    {
        change(State);
        NotifyListeners();
    }
}
