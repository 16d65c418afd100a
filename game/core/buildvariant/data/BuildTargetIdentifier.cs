using Newtonsoft.Json;

namespace BuildVariant.Scripts.Data;

/// <summary>The program's id in each store.</summary>
public sealed class BuildTargetIdentifier
{
    [JsonProperty("android")]
    public string? Android { get; set; }

    [JsonProperty("ios")]
    public string? IOS { get; set; }

    [JsonProperty("standalone")]
    public string? Standalone { get; set; }
}
