using App.UI.Audio;
using Zerin.Engine;
using Zerin.State;

namespace App.Audio;

/// <summary>Plays everything through the groups of the mixer, whose volumes follow the model.</summary>
public sealed class AudioPlayer : Component, IAudioPlayer, IOnReleaseBind
{
    private const string SfxSaveName = "optionsSfxValue";
    private const string BgmSaveName = "optionsBgmValue";
    private const string SfxMuteSaveName = "optionsMuteSfx";
    private const string BgmMuteSaveName = "optionsMuteBgm";
    private const float DefaultBgmVolumeInDecibels = -24;
    private const float DefaultSfxVolume = 1;

    // What a change of screens breaks off fades, or it would startle. A voice makes way for the next at once.
    private const float FadeSeconds = 0.3f;

    private readonly AudioModel _model = new();
    private readonly MusicFade _fade;
    private readonly AudioSource _bgmSource = Source("BGM", FadeSeconds);
    private readonly AudioSource _voiceSource = Source("Voice");
    private readonly AudioSource _videoSource = Source("Video");
    private readonly List<AudioSource> _sfxSources = [Source("SFX", FadeSeconds)];
    private readonly Dictionary<string, float> _tunePlaces = [];

    public AudioPlayer()
    {
        _fade = new MusicFade(_model);
        _model.AddListener(SetMixer);
    }

    public void SetMasterVolume(float value) => _model.ChangeMasterVolume(value);

    public void SetBGMVolume(float value)
    {
        _model.ChangeBgmVolume(value);
        _fade.Choose(_model.BgmVolume);
    }

    public void SetDefaultBGMVolume(float value)
    {
        _model.ChangeDefaultBGMVolume(value);
        _fade.Choose(_model.BgmVolume);
    }

    public void SetSFXVolume(float value) => _model.ChangeSfxVolume(value);

    public void SetVideoVolume(float value) => _model.ChangeVideoVolume(value);

    public void SetVoiceVolume(float value) => _model.ChangeVoiceVolume(value);

    public void PlaySFX(AudioClip? audio, bool loop = false, int sourceNumber = 0)
    {
        while (_sfxSources.Count <= sourceNumber)
        {
            _sfxSources.Add(Node.Add(Source("SFX", FadeSeconds)));
        }

        var source = _sfxSources[sourceNumber];
        if (!loop)
        {
            source.PlayOneShot(audio);
            return;
        }

        source.Loop = true;
        source.Clip = audio;
        source.Play();
    }

    public void StopSFX(AudioClip? audio, int sourceNumber = 0)
    {
        if (sourceNumber < _sfxSources.Count && _sfxSources[sourceNumber] is { IsPlaying: true } source && source.Clip == audio)
        {
            source.Stop();
        }
    }

    public void StopAllSFX(int sourceNumber = 0)
    {
        if (sourceNumber < _sfxSources.Count)
        {
            _sfxSources[sourceNumber].Stop();
        }
    }

    public void StopAllSFXSources() => _sfxSources.ForEach(static source => source.Stop());

    public bool IsAnySFXPlaying() => _sfxSources.Exists(static source => source.IsPlaying);

    public void PlayBGM(AudioClip? audio, bool loop)
    {
        _fade.BreakOff(AudioSourceState.Playing);
        _bgmSource.Loop = loop;
        if (_bgmSource.Clip != audio || !_bgmSource.IsPlaying)
        {
            StopBGM();
            _bgmSource.Clip = audio;
            _bgmSource.Time = loop && audio is not null ? _tunePlaces.GetValueOrDefault(audio.Name) : 0;
            _bgmSource.Play();
        }
    }

    public bool IsBGMPlaying() => _bgmSource.IsPlaying;

    public void PlayVoice(AudioClip? audio)
    {
        _voiceSource.Stop();
        _voiceSource.Clip = audio;
        _voiceSource.Play();
    }

    public void PlayVideo(AudioClip? audio)
    {
        _videoSource.Clip = audio;
        _videoSource.Play();
    }

    public void PauseVideo() => _videoSource.Pause();

    public void UnpauseVideo() => _videoSource.UnPause();

    public void StopVideo() => _videoSource.Stop();

    public void PauseBGM()
    {
        _fade.BreakOff(AudioSourceState.Pause);
        _bgmSource.Pause();
    }

    public void UnpauseBGM() => _bgmSource.UnPause();

    /// <summary>A tune that comes back later goes on from here, so that a child hears more than its first bars.</summary>
    public void StopBGM()
    {
        if (_bgmSource is { IsPlaying: true, Loop: true, Clip: { } tune })
        {
            _tunePlaces[tune.Name] = _bgmSource.Time;
        }

        _bgmSource.Stop();
    }

    public void StopVoice()
    {
        Narrator.DropWaiting();
        _voiceSource.Stop();
    }

    public AudioSource GetVideoAudioSource() => _videoSource;

    public AudioSource GetVoiceAudioSource() => _voiceSource;

    public void SetMasterMute(bool muted) => _model.SetMasterMute(muted);

    public void SetBgmMute(bool muted) => _model.SetBgmMute(muted);

    public void SetSfxMute(bool muted) => _model.SetSfxMute(muted);

    public void SetVoiceMute(bool muted) => _model.SetVoiceMute(muted);

    public void SetVideoMute(bool muted) => _model.SetVideoMute(muted);

    public bool IsBgmMute() => _model.IsBgmMute;

    public bool IsSfxMute() => _model.IsSfxMute;

    public void FadeOutBgm(float time) => _fade.Out(time, StopBGM);

    public void FadeInBgm(float time) => _fade.In(time);

    public void KillAllAudio()
    {
        _fade.BreakOff(AudioSourceState.Playing);
        StopBGM();
        StopAllSFXSources();
        StopVideo();
        StopVoice();
    }

    public float GetBGMVolume() => _model.BgmVolume;

    public float GetSfxVolume() => _model.SfxVolume;

    public void SetBGMVolumeToDefault() => SetBGMVolume(_model.DefaultBgmVolume);

    public float GetSavedBgmVolume() => Preferences.GetFloat(BgmSaveName, Decibels.ToVolume(DefaultBgmVolumeInDecibels));

    public float GetSavedSfxVolume() => Preferences.GetFloat(SfxSaveName, DefaultSfxVolume);

    public bool GetSavedBgmIsMuted() => Preferences.GetInt(BgmMuteSaveName) == 1;

    public bool GetSavedSfxIsMuted() => Preferences.GetInt(SfxMuteSaveName) == 1;

    public void SetAndSaveBgmVolume(float volume)
    {
        SetDefaultBGMVolume(volume);
        Preferences.SetFloat(BgmSaveName, volume);
    }

    public void SetAndSaveSfxVolume(float volume)
    {
        SetSFXVolume(volume);
        Preferences.SetFloat(SfxSaveName, volume);
    }

    public void SetAndSaveBgmIsMuted(bool isMuted)
    {
        SetBgmMute(isMuted);
        Preferences.SetInt(BgmMuteSaveName, isMuted ? 1 : 0);
    }

    public void SetAndSaveSfxIsMuted(bool isMuted)
    {
        SetSfxMute(isMuted);
        Preferences.SetInt(SfxMuteSaveName, isMuted ? 1 : 0);
    }

    public void OnReleaseBind(Context context)
    {
        KillAllAudio();
        Node.Destroy();
    }

    protected override void OnCreate()
    {
        Node.Add(_bgmSource);
        Node.Add(_sfxSources[0]);
        Node.Add(_videoSource);
        Node.Add(_voiceSource);

        // Before the first sound plays.
        SetMasterVolume(1);
        SetDefaultBGMVolume(GetSavedBgmVolume());
        SetBgmMute(GetSavedBgmIsMuted());
        SetSFXVolume(GetSavedSfxVolume());
        SetSfxMute(GetSavedSfxIsMuted());
        SetVoiceVolume(1);
        SetVideoVolume(1);
    }

    private static AudioSource Source(string group, float fadeSeconds = 0.02f) =>
        new() { Group = AudioMixer.Default.Find(group), FadeSeconds = fadeSeconds };

    private static void SetMixer(AudioData volumes)
    {
        var mixer = AudioMixer.Default;
        mixer.SetFloat("master", Decibels.Of(volumes.MasterVolume, volumes.IsMasterMuted));
        mixer.SetFloat("bgm", Decibels.Of(volumes.BgmVolume, volumes.IsBgmMuted));
        mixer.SetFloat("sfx", Decibels.Of(volumes.SfxVolume, volumes.IsSfxMuted));
        mixer.SetFloat("voice", Decibels.Of(volumes.VoiceVolume, volumes.IsVoiceMuted));
        mixer.SetFloat("video", Decibels.Of(volumes.VideoVolume, volumes.IsVideoMuted));
    }
}
