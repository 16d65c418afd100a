using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Activities;

public class KivoActivityStartedFromLearningPathCustomData : KivoActivityStartedCustomData
{
    [JsonProperty("level_number")]
    public int LevelNumber { get; set; }

    [JsonProperty("unit_number")]
    public int UnitNumber { get; set; }

    [JsonProperty("environment_name")]
    public string? EnvironmentName { get; set; }

    [JsonProperty("lesson_number_in_level")]
    public int LessonNumberInLevel { get; set; }

    [JsonProperty("lesson_number_overall")]
    public int LessonNumberOverall { get; set; }

    [JsonProperty("lesson_name")]
    public string? LessonName { get; set; }

    [JsonProperty("activity_number_in_lesson")]
    public int ActivityNumberInLesson { get; set; }

    public override string ToString() =>
        $"Level Number: {LevelNumber}\nUnit Number: {UnitNumber}\nEnvironment Name: {EnvironmentName}\n" +
        $"Lesson Number In Level: {LessonNumberInLevel}\nLesson Number Overall: {LessonNumberOverall}\n" +
        $"Lesson Name: {LessonName}\nActivity Number in Lesson: {ActivityNumberInLesson}";
}
