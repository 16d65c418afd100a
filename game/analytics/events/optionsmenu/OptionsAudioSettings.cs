using Newtonsoft.Json;

namespace Analytics.Scripts.Events.OptionsMenu;

public readonly record struct OptionsAudioSettings(
    [property: JsonProperty("bgm_volume")] float BgmVolume,
    [property: JsonProperty("bgm_mute")] bool BgmMute,
    [property: JsonProperty("sfx_volume")] float SfxVolume,
    [property: JsonProperty("sfx_mute")] bool SfxMute);
