using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Activities;

public sealed record QuestionPresentEventData(
    [property: JsonProperty("activity_session_uuid")] string? ActivitySessionUuid,
    [property: JsonProperty("activityId")] int ActivityId,
    [property: JsonProperty("question_id")] string? QuestionId,
    [property: JsonProperty("question_type")] string? QuestionType,
    [property: JsonProperty("question_name")] string? QuestionName,
    [property: JsonProperty("round")] int Round,
    [property: JsonProperty("phase")] int Phase,
    [property: JsonProperty("question_presented_id")] int QuestionPresentedId,
    [property: JsonProperty("distractors")] IReadOnlyList<string>? Distractors)
{
    public const string EventName = "activity.question.present";
}
