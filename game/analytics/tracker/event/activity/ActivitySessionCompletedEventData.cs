using Newtonsoft.Json;

namespace Tevra.Runtime.Event.Activity;

public readonly record struct ActivitySessionCompletedEventData(
    [property: JsonProperty("activity_session_uuid")] string? ActivitySessionId,
    [property: JsonProperty("activity_session_length_sec")] int ActivitySessionLengthSec,
    [property: JsonProperty("activity_id")] string? ActivityId);
