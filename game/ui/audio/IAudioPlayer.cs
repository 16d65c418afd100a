using App.UI.Audio;
using Zerin.Engine;

namespace App.Audio;

/// <summary>
/// The one way to be heard: music, effects, narration and the sound of videos, each with a volume of its own between 0
/// and 1.
/// </summary>
public interface IAudioPlayer
{
    void SetMasterVolume(float value);

    /// <summary>Only until the next fade or <see cref="SetBGMVolumeToDefault"/>.</summary>
    void SetBGMVolume(float value);

    /// <summary>The volume that fades come back to.</summary>
    void SetDefaultBGMVolume(float value);

    void SetSFXVolume(float value);

    void SetVideoVolume(float value);

    void SetVoiceVolume(float value);

    /// <summary>Without <paramref name="loop"/> it sounds on top of what that source already plays.</summary>
    void PlaySFX(AudioClip? audio, bool loop = false, int sourceNumber = 0);

    /// <summary>Ends a looping effect. Others are ended by <see cref="StopAllSFX"/>.</summary>
    void StopSFX(AudioClip? audio, int sourceNumber = 0);

    void StopAllSFX(int sourceNumber = 0);

    void StopAllSFXSources();

    bool IsAnySFXPlaying();

    /// <summary>Music that already plays goes on without a break.</summary>
    void PlayBGM(AudioClip? audio, bool loop);

    bool IsBGMPlaying();

    /// <summary>Cuts off the narration before it. <see cref="Narrator"/> also waits for its end.</summary>
    void PlayVoice(AudioClip? audio);

    void PlayVideo(AudioClip? audio);

    void PauseVideo();

    void UnpauseVideo();

    void StopVideo();

    void PauseBGM();

    void UnpauseBGM();

    void StopBGM();

    void StopVoice();

    /// <summary>Video players send their sound through it.</summary>
    AudioSource GetVideoAudioSource();

    /// <summary>Tells how far the narration has come.</summary>
    AudioSource GetVoiceAudioSource();

    void SetMasterMute(bool muted);

    void SetBgmMute(bool muted);

    void SetSfxMute(bool muted);

    void SetVoiceMute(bool muted);

    void SetVideoMute(bool muted);

    bool IsBgmMute();

    bool IsSfxMute();

    /// <summary>Ends the music within that many seconds; the next one has the usual volume again.</summary>
    void FadeOutBgm(float time);

    /// <summary>Begins at silence. Play the music first.</summary>
    void FadeInBgm(float time);

    void KillAllAudio();

    float GetBGMVolume();

    float GetSfxVolume();

    void SetBGMVolumeToDefault();

    float GetSavedBgmVolume();

    float GetSavedSfxVolume();

    bool GetSavedBgmIsMuted();

    bool GetSavedSfxIsMuted();

    void SetAndSaveBgmVolume(float volume);

    void SetAndSaveSfxVolume(float volume);

    void SetAndSaveBgmIsMuted(bool isMuted);

    void SetAndSaveSfxIsMuted(bool isMuted);
}
