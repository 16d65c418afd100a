namespace App.ErrorHandler.Scripts;

/// <summary>What the player reads of an error and what the one button does.</summary>
/// <param name="Message">"{0}" stands for the error code.</param>
/// <param name="ActionText">Label of the button.</param>
public sealed record ErrorDisplayInfo(string Message, string ActionText, ErrorDisplayInfo.ActionType OnConfirmAction)
{
    public enum ActionType
    {
        SoftRestart = 0,
        QuitApp = 1,
        Logout = 2,
        Dismiss = 3,
    }

    public Task OnSubmit() => ErrorActions.ResolveError(OnConfirmAction);
}
