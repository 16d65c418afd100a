using Newtonsoft.Json;

namespace Tevra.Runtime.Event;

/// <summary>
/// The envelope around the data of one event. Complete when it is made: who plays later changes nothing. The server
/// reads the members by these names and in this order.
/// </summary>
public sealed record StandardEvent
{
    [JsonProperty("specversion")]
    public string Specversion { get; } = "1.0";

    [JsonProperty("event_type")]
    public required string? Type { get; init; }

    [JsonProperty("source")]
    public required string? Source { get; init; }

    [JsonProperty("source_version")]
    public required string? SourceVersion { get; init; }

    [JsonProperty("device_id")]
    public required string? DeviceId { get; init; }

    /// <summary>Seconds since 1970.</summary>
    [JsonProperty("timestamp")]
    public required uint Timestamp { get; init; }

    [JsonProperty("data")]
    public required object? Data { get; init; }

    /// <summary>Only written for events that can have it, and then also when it is missing.</summary>
    [JsonProperty("data_custom")]
    public object? DataCustom { get; init; }

    /// <summary>The server keeps one event of each.</summary>
    [JsonProperty("log_uuid")]
    public required string LogUuid { get; init; }

    [JsonProperty("pipeline_context")]
    public required IReadOnlyDictionary<string, object> PipelineContexts { get; init; }

    [JsonProperty("event_user")]
    public required IReadOnlyDictionary<string, string?> EventUser { get; init; }

    [JsonIgnore]
    public bool TakesCustomData { get; init; }

    public bool ShouldSerializeDataCustom() => TakesCustomData;
}
