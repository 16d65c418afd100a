using Newtonsoft.Json;

namespace Analytics.Scripts.Events.OptionsMenu;

public readonly record struct ResolutionSettings(
    [property: JsonProperty("fullscreen")] bool FullScreen,
    [property: JsonProperty("width")] int Width,
    [property: JsonProperty("height")] int Height);
