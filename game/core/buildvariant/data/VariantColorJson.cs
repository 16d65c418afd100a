using Newtonsoft.Json;

namespace BuildVariant.Scripts.Data;

/// <summary>Parts of a colour, each from 0 to 1.</summary>
public sealed class VariantColorJson
{
    [JsonProperty("r")]
    public float R { get; set; }

    [JsonProperty("g")]
    public float G { get; set; }

    [JsonProperty("b")]
    public float B { get; set; }
}
