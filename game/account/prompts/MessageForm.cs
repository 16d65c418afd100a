using System.Globalization;
using App.Feedback.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Prompts;

/// <summary>A field for a message with its length, and the button that sends it once there is something to send.</summary>
public sealed class MessageForm
{
    private readonly FeedbackDataModel _dataModel = new();

    public required InputBox Input { get; init; }
    public required Label MessageLength { get; init; }
    public required PressNode Submit { get; init; }

    public string Message => _dataModel.Message;

    public void Activate()
    {
        _dataModel.AddListener(_ => OnFormChange());
        Input.Field.Changed += _dataModel.MessageChanged;
        OnFormChange();
    }

    private void OnFormChange()
    {
        Submit.Interactable = _dataModel.IsFeedbackReady;
        MessageLength.Text = _dataModel.MessageLength.ToString(CultureInfo.InvariantCulture);
    }
}
