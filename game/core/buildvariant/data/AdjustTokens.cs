using Newtonsoft.Json;

namespace BuildVariant.Scripts.Data;

/// <summary>Tokens of the attribution service. An empty one is not configured.</summary>
public sealed class AdjustTokens
{
    [JsonProperty("app")]
    public string? App { get; set; }

    [JsonProperty("sign_in")]
    public string? SignIn { get; set; }

    [JsonProperty("install")]
    public string? Install { get; set; }

    [JsonProperty("first_app_open")]
    public string? FirstAppOpen { get; set; }
}
