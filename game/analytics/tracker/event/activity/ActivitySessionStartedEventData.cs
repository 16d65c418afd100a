using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Activity;

public readonly record struct ActivitySessionStartedEventData(
    [property: JsonProperty("activity_session_uuid")] string? ActivitySessionUuid,
    [property: JsonProperty("activity_id")] string? ActivityId,
    [property: JsonProperty("activity_label")] string? Label,
    [property: JsonProperty("activity_type")] string? Type,
    [property: JsonProperty("resume")] bool Resume,
    [property: JsonProperty("launch_context")] string? LaunchContext);
