using Newtonsoft.Json;

namespace Analytics.Scripts.Events.Feedback;

public sealed record FeedbackMessageEventData(
    [property: JsonProperty("message")] string? Message)
{
    public const string EventName = "feedback.message";
}
