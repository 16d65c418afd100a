/*
 * Stores the text behind FeedbackDataModel, empty rather than null until something is typed.
 */
namespace App.Feedback.Scripts;

public sealed class FeedbackDataState : Zerin.State.State
{
    public string Message { get; set; } = "";
}
