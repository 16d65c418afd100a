using Newtonsoft.Json;

namespace Localization.Scripts;

/// <summary>What a language needs: its table of texts and, if it has one, its font.</summary>
public sealed record LocalizationConfigJson
{
    [JsonProperty("language_code")]
    public string LanguageCode { get; init; } = "";

    [JsonProperty("font_code")]
    public string FontCode { get; init; } = "";
}
