/*
 * Holds the rating earned in an activity session beside the highest possible one; the JsonProperty
 * names fix the keys in the JSON.
 */
using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Activities;

public sealed record ActivitySessionRatingEventData(
    [property: JsonProperty("activity_session_uuid")] string? ActivitySessionUuid,
    [property: JsonProperty("earned_rating")] float EarnedRating,
    [property: JsonProperty("max_rating")] float MaxRating)
{
    public const string EventName = "activity.session.rating";
}
