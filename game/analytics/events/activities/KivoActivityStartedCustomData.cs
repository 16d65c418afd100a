using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Activities;

/// <summary>Where an activity was started from.</summary>
public class KivoActivityStartedCustomData
{
    [JsonProperty("lesson_id")]
    public string? LessonId { get; set; }

    [JsonProperty("lesson_version")]
    public int LessonVersion { get; set; }
}
