using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Curriculum;

public readonly record struct CurriculumLevelStartEventData(
    [property: JsonProperty("level_id")] string? LevelId)
{
    public const string EventName = "curriculum.level.start";
}
