using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Curriculum;

public readonly record struct CurriculumEnvironmentData(
    [property: JsonProperty("environment")] string? Environment);
