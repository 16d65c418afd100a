using App.UI.Kit;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>How often the game is drawn: 30 times a second saves power, 60 times moves more smoothly.</summary>
public sealed class ImageQualityPanelController : Component
{
    private const string FrameRateKey = "application_frame_rate";
    private const int FrameRate30 = 30;
    private const int FrameRate60 = 60;

    private int _pendingSetting;

    /// <summary>0 for 30 pictures a second, 1 for 60.</summary>
    public static int SavedSetting => Preferences.GetInt(FrameRateKey, FrameRate60) == FrameRate30 ? 0 : 1;

    /// <summary>When the options were made.</summary>
    public int InitialSetting { get; private set; }

    /// <summary>Applied last.</summary>
    public int CurrentSetting { get; private set; }

    public bool HasChangedSetting => InitialSetting != CurrentSetting;

    public required Slider Slider { get; init; }
    public required PillButton ApplyButton { get; init; }

    /// <summary>Draws as often as was chosen when the game ran last.</summary>
    public static void EnsureCorrectFrameRate() => Display.DrawingRate = RateOf(SavedSetting);

    public void Initialize(int initialSetting)
    {
        InitialSetting = CurrentSetting = _pendingSetting = initialSetting;
        Slider.SetSilently(initialSetting);
        ApplyButton.Interactable = false;
        ApplyButton.Clicked += ApplyChanges;
        Slider.Changed += HandleSliderValueChange;
    }

    public void HandleSliderValueChange(float value)
    {
        _pendingSetting = (int)value;
        ApplyButton.Interactable = _pendingSetting != CurrentSetting;
        if (ApplyButton.Interactable)
        {
            ApplyButton.Key = "options_apply";
        }
    }

    public void ApplyChanges()
    {
        Display.DrawingRate = RateOf(_pendingSetting);
        Preferences.SetInt(FrameRateKey, Display.DrawingRate);
        CurrentSetting = _pendingSetting;
        ApplyButton.Interactable = false;
        ApplyButton.Key = "options_applied";
    }

    private static int RateOf(int setting) => setting == 0 ? FrameRate30 : FrameRate60;
}
