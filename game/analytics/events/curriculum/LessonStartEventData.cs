using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Curriculum;

public readonly record struct LessonStartEventData(
    [property: JsonProperty("level_id")] string? LevelId,
    [property: JsonProperty("unit_id")] int UnitId,
    [property: JsonProperty("lesson_id")] string? LessonId)
{
    public const string EventName = "curriculum.lesson.start";
}
