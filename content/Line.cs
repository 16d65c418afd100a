using ContentPack.Speech;
using Newtonsoft.Json;

namespace ContentPack;

/// <summary>
/// Something that the game itself says, from the lists in voices/. What only one activity says stands in no list: its maker asks
/// for the text.
/// </summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed record Line(
    string Id,
    string Text,
    [property: JsonProperty(Required = Required.Default)] string? Speaker = null)
{
    /// <summary>Who says it; the narrator where the list names nobody.</summary>
    [JsonIgnore]
    public string Who => Speaker ?? Recordings.Narrator;
}
