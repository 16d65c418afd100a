using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Videos;

public readonly record struct VideoStartEventData
{
    public const string EventName = "video.start";

    public VideoStartEventData(string videoType = "", string videoSessionUuid = "", string videoName = "", int videoId = 0) =>
        (VideoType, VideoSessionUuid, VideoName, VideoId) = (videoType, videoSessionUuid, videoName, videoId);

    [JsonProperty("video_type")]
    public string? VideoType { get; init; }

    [JsonProperty("video_session_uuid")]
    public string? VideoSessionUuid { get; init; }

    [JsonProperty("video_id")]
    public int VideoId { get; init; }

    [JsonProperty("video_name")]
    public string? VideoName { get; init; }
}
