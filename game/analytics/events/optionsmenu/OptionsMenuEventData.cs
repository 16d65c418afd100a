using Newtonsoft.Json;

namespace Analytics.Scripts.Events.OptionsMenu;

public readonly record struct OptionsMenuEventData(
    [property: JsonProperty("initial_sound_settings")] OptionsAudioSettings InitialOptionsAudioSettings,
    [property: JsonProperty("final_sound_settings")] OptionsAudioSettings FinalOptionsAudioSettings,
    [property: JsonProperty("initial_frame_rate")] int InitialFrameRate,
    [property: JsonProperty("final_frame_rate")] int FinalFrameRate,
    [property: JsonProperty("initial_resolution_settings")] ResolutionSettings InitialResolutionSettings,
    [property: JsonProperty("final_resolution_settings")] ResolutionSettings FinalResolutionSettings)
{
    public const string EventName = "optionsmenu.update.settings";
}
