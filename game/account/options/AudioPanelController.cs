using Analytics.Scripts.Events.OptionsMenu;
using App.Audio;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;

namespace App.OptionsMenu.Scripts;

/// <summary>The volumes of music and effects. Everything is heard and kept at once.</summary>
public sealed class AudioPanelController : Component
{
    public const string SampleSfxAddress = "SampleSfx";

    private readonly IAudioPlayer _audioPlayer = GlobalContext.Need<IAudioPlayer>();
    private AssetHandle<AudioClip> _sampleSfxAssetHandle;
    private OptionsAudioSettings _initial;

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

    public void UpdateMusicVolume(float volume) => _audioPlayer.SetAndSaveBgmVolume(volume);

    /// <summary>Plays a sample with the new volume, one at a time.</summary>
    public void UpdateSfxVolume(float volume)
    {
        _audioPlayer.SetAndSaveSfxVolume(volume);
        if (!_audioPlayer.IsAnySFXPlaying())
        {
            _audioPlayer.PlaySFX(_sampleSfxAssetHandle.Result);
        }
    }

    public void SetMusicMute(bool isMuted) => _audioPlayer.SetAndSaveBgmIsMuted(isMuted);

    public void SetSfxMute(bool isMuted) => _audioPlayer.SetAndSaveSfxIsMuted(isMuted);

    /// <summary>What is kept now, or what was when the options were made.</summary>
    public OptionsAudioSettings GetAudioSettings(bool isCurrentSettings) => isCurrentSettings
        ? new(_audioPlayer.GetSavedBgmVolume(), _audioPlayer.GetSavedBgmIsMuted(), _audioPlayer.GetSavedSfxVolume(), _audioPlayer.GetSavedSfxIsMuted())
        : _initial;

    protected override void OnDestroy() => _sampleSfxAssetHandle.Release();
}
