using System.Globalization;
using App.UI.Kit;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>One volume: a slider, its value as a number, and a button that silences it without forgetting the value.</summary>
public sealed class AudioSliderController : Component
{
    private bool _isMuted;

    public Action<float>? SetVolumeAction { get; set; }
    public Action<bool>? SetMutedAction { get; set; }

    public required Button MuteButton { get; init; }

    /// <summary>On the mute button while it can be heard.</summary>
    public required Node DefaultButtonImage { get; init; }

    /// <summary>On the mute button while it is silent.</summary>
    public required Node MutedButtonImage { get; init; }

    public required SliderBar Slider { get; init; }
    public required Label PercentageText { get; init; }

    public void Initialize(Action<float> setVolumeAction, Action<bool> setMuteAction, float initialVolume, bool isMuted)
    {
        Slider.Slider.SetSilently(initialVolume);
        SetPercentage(initialVolume);
        SetMute(isMuted);
        (SetVolumeAction, SetMutedAction) = (setVolumeAction, setMuteAction);
        MuteButton.Clicked += ToggleMute;
        Slider.Changed += HandleSliderValueChange;
    }

    public void SetMute(bool isMuted)
    {
        if (isMuted == _isMuted)
        {
            return;
        }

        _isMuted = isMuted;
        DefaultButtonImage.Active = !isMuted;
        MutedButtonImage.Active = isMuted;
        Slider.Tone = isMuted ? Tone.Disabled : Tone.Go;
        SetMutedAction?.Invoke(isMuted);
    }

    public void ToggleMute() => SetMute(!_isMuted);

    public void UnMute() => SetMute(false);

    public void HandleSliderValueChange(float volume)
    {
        SetPercentage(volume);
        SetVolumeAction?.Invoke(volume);
    }

    public void SetPercentage(float volume) =>
        PercentageText.Text = $"{MathF.Round(volume * 100).ToString(CultureInfo.InvariantCulture)}%";
}
