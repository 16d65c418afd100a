using Newtonsoft.Json;

namespace App.CoreServices.Logging;

/// <summary>One record of the remote error log.</summary>
public sealed class LogRequest
{
    [JsonProperty("log_level")]
    public string LogLevel { get; init; } = "";

    [JsonProperty("code")]
    public int Code { get; init; }

    [JsonProperty("message")]
    public string Message { get; init; } = "";

    [JsonProperty("tag")]
    public string Tag { get; init; } = "";

    [JsonProperty("stack_trace")]
    public IReadOnlyList<string> StackTrace { get; init; } = [];

    [JsonProperty("app_version")]
    public string AppVersion { get; init; } = "";

    [JsonProperty("platform")]
    public string Platform { get; init; } = "";

    [JsonProperty("device")]
    public string Device { get; init; } = "";

    [JsonProperty("os_version")]
    public string OsVersion { get; init; } = "";

    [JsonProperty("user_to_product_uuid")]
    public string UserToProductUuid { get; init; } = "";

    [JsonProperty("profile_uuid")]
    public string ProfileUuid { get; init; } = "";
}
