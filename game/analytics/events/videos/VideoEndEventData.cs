using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Videos;

public readonly record struct VideoEndEventData(
    [property: JsonProperty("video_session_uuid")] string? VideoSessionUuid = "",
    [property: JsonProperty("end_type")] string? EndType = "",
    [property: JsonProperty("time_spent_sec")] int TimeSpentSec = 0,
    [property: JsonProperty("player_timeline_pos")] double PlayerTimelinePos = 0)
{
    public const string EventName = "video.end";
}
