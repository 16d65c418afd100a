using Newtonsoft.Json;

namespace Kivo.Analytics.Events.Activities;

public sealed record QuestionAnswerEventData(
    [property: JsonProperty("activity_session_uuid")] string? ActivitySessionUuid,
    [property: JsonProperty("activityId")] int ActivityId,
    [property: JsonProperty("question_id")] string? QuestionId,
    [property: JsonProperty("question_presented_id")] int QuestionPresentedId,
    [property: JsonProperty("rating_possible")] float RatingPossible,
    [property: JsonProperty("rating_earned")] float RatingEarned,
    [property: JsonProperty("answer")] string? Answer,
    [property: JsonProperty("correct")] bool Correct)
{
    public const string EventName = "activity.question.answer";
}
