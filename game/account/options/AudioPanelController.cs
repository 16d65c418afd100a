using Analytics.Scripts.Events.OptionsMenu;
using App.Audio;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>The volumes of music and effects. Everything is heard and kept at once.</summary>
public sealed class AudioPanelController : Component
{
    public const string SampleSfxAddress = "SampleSfx";

    private AssetHandle<AudioClip> _sampleSfxAssetHandle;
    private OptionsAudioSettings _initial;

    public required IAudioPlayer AudioPlayer { get; init; }

    public required AudioSliderController BgmSliderController { get; init; }
    public required AudioSliderController SfxSliderController { get; init; }

    public bool HasChangedAudio => GetAudioSettings(isCurrentSettings: true) != _initial;

    public async Task Initialize()
    {
        await GetSampleAudioClip();
        _initial = GetAudioSettings(isCurrentSettings: true);
        BgmSliderController.Initialize(UpdateMusicVolume, SetMusicMute, _initial.BgmVolume, _initial.BgmMute);
        SfxSliderController.Initialize(UpdateSfxVolume, SetSfxMute, _initial.SfxVolume, _initial.SfxMute);
    }

    public async Task GetSampleAudioClip()
    {
        _sampleSfxAssetHandle = await AddressableHelpers.GetAssetByAddress<AudioClip>(SampleSfxAddress);
        if (!IsAlive)
        {
            _sampleSfxAssetHandle.Release();
        }
    }

    public void UpdateMusicVolume(float volume) => AudioPlayer.SetAndSaveBgmVolume(volume);

    /// <summary>Plays a sample with the new volume, one at a time.</summary>
    public void UpdateSfxVolume(float volume)
    {
        AudioPlayer.SetAndSaveSfxVolume(volume);
        if (!AudioPlayer.IsAnySFXPlaying())
        {
            AudioPlayer.PlaySFX(_sampleSfxAssetHandle.Result);
        }
    }

    public void SetMusicMute(bool isMuted) => AudioPlayer.SetAndSaveBgmIsMuted(isMuted);

    public void SetSfxMute(bool isMuted) => AudioPlayer.SetAndSaveSfxIsMuted(isMuted);

    /// <summary>What is kept now, or what was when the options were made.</summary>
    public OptionsAudioSettings GetAudioSettings(bool isCurrentSettings) => isCurrentSettings
        ? new(AudioPlayer.GetSavedBgmVolume(), AudioPlayer.GetSavedBgmIsMuted(), AudioPlayer.GetSavedSfxVolume(), AudioPlayer.GetSavedSfxIsMuted())
        : _initial;

    protected override void OnDestroy() => _sampleSfxAssetHandle.Release();
}
