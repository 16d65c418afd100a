/*
 * Holds the stars earned in an activity session beside the most that could be earned, with JSON
 * keys independent of the property names.
 */
using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Activities;

public sealed record ActivitySessionStarsEventData(
    [property: JsonProperty("activity_session_uuid")] string? ActivitySessionUuid,
    [property: JsonProperty("stars_earned")] int StarsEarned,
    [property: JsonProperty("max_earnable")] int MaxEarnable)
{
    public const string EventName = "activity.session.stars";
}
