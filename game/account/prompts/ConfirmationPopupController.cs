/*
 * Runs Finish whichever way the popup is closed, so the button and the dismissals end the flow
 * alike.
 */
using App.Account.Prompts;
using Zerin.Engine;

namespace App.Feedback.Scripts;

/// <summary>Thanks for a message.</summary>
public sealed class ConfirmationPopupController : PromptController
{
    public required Button CloseButton { get; init; }

    protected override void ActivateUI()
    {
        On(Finish, CloseButton);
        OnDismiss(Finish);
    }
}
