using App.Account;
using App.Account.Prompts;
using Kivo.Api;
using Zerin.Engine;

namespace App.Feedback.Scripts;

/// <summary>Sends a message to customer care. It keeps what was written until it has arrived.</summary>
public sealed class FeedbackPopupController : PromptController
{
    public required IApi Api { get; init; }

    public required AccountModel Account { get; init; }

    public required MessageForm Form { get; init; }

    /// <summary>Says that the message could not be sent.</summary>
    public required Node Failure { get; init; }

    protected override void ActivateUI()
    {
        Failure.Active = false;
        Form.Activate();
        On(SubmitFeedback, Form.Submit.Button);
        OnDismiss(Finish);
    }

    private async Task SubmitFeedback()
    {
        Failure.Active = false;
        Form.Submit.Interactable = false;
        if (await new FeedbackApi().SubmitFeedback(Api, Account.AccountUuid ?? "", Form.Message).WaitAsync(Token) is not null)
        {
            await HandOn(FeedbackUtility.ShowConfirmation);
            return;
        }

        Failure.Active = true;
        Form.Submit.Interactable = true;
    }
}
