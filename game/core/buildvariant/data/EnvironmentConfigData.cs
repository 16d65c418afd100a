using Newtonsoft.Json;

namespace BuildVariant.Scripts.Data;

/// <summary>One group of servers.</summary>
public sealed class EnvironmentConfigData
{
    [JsonProperty("scheme")]
    public string? Scheme { get; set; }

    [JsonProperty("domain")]
    public string? Domain { get; set; }

    [JsonProperty("otp_domain")]
    public string? OtpDomain { get; set; }

    [JsonProperty("otp_redirect")]
    public string? OtpRedirect { get; set; }

    [JsonProperty("desktop_otp_domain")]
    public string? DesktopOptDomain { get; set; }

    [JsonProperty("cdn_domain")]
    public string? CdnDomain { get; set; }

    [JsonProperty("cdn_branch")]
    public string? CdnBranch { get; set; }

    [JsonProperty("cdn_version")]
    public string? CdnVersion { get; set; }
}
