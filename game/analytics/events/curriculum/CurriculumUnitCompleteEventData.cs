using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Curriculum;

public readonly record struct CurriculumUnitCompleteEventData(
    [property: JsonProperty("level_id")] string? LevelId,
    [property: JsonProperty("unit_id")] int UnitId,
    [property: JsonProperty("path")] CurriculumEnvironmentData Path)
{
    public const string EventName = "curriculum.unit.complete";
}
