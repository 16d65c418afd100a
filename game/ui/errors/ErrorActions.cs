/*
 * Runs the action that an error carries, at the call of ErrorDisplayInfo.OnSubmit. Only the logout
 * is awaited; the other cases are done as soon as their call returns.
 */
using static App.ErrorHandler.Scripts.ErrorDisplayInfo;

namespace App.ErrorHandler.Scripts;

public static class ErrorActions
{
    public static async Task ResolveError(ActionType actionType)
    {
        switch (actionType)
        {
            case ActionType.SoftRestart:
                AppFlowActions.AppFlowActions.RestartApp();
                break;
            case ActionType.QuitApp:
                AppFlowActions.AppFlowActions.QuitApp();
                break;
            case ActionType.Logout:
                await AppFlowActions.AppFlowActions.Logout(restart: true);
                break;
            // A popup's controller has hidden it before the action runs, so nothing is left to do.
            case ActionType.Dismiss:
                break;
            default:
                throw new ArgumentOutOfRangeException(
                    nameof(actionType), $"There is no action associated with {actionType} This should never happen.");
        }
    }
}
