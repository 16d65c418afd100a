using Newtonsoft.Json;

namespace BuildVariant.Scripts.Data;

/// <summary>The servers that a build knows. The running game uses the production ones.</summary>
public sealed class EnvironmentConfigJson
{
    [JsonProperty("production")]
    public EnvironmentConfigData? Production { get; set; }

    [JsonProperty("staging")]
    public EnvironmentConfigData? Staging { get; set; }

    [JsonProperty("development")]
    public EnvironmentConfigData? Development { get; set; }
}
