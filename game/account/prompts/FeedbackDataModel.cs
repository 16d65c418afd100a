/*
 * Holds the message being typed and tells its listeners after each change; length and readiness
 * are computed from the text, so they can't disagree with it.
 */
using Zerin.State;

namespace App.Feedback.Scripts;

/// <summary>What a parent has written so far.</summary>
public sealed class FeedbackDataModel() : Model<FeedbackDataState>(new FeedbackDataState())
{
    public string Message => State.Message;

    public int MessageLength => Message.Length;

    public bool IsFeedbackReady => MessageLength > 0;

    public void MessageChanged(string input)
    {
        State.Message = input;
        NotifyListeners();
    }
}
