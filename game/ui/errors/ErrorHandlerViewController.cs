using System.Globalization;
using App.ErrorHandler.Scripts.Interface;
using Zerin.Engine;

namespace App.ErrorHandler.Scripts;

/// <summary>Shows one error, and runs its action after the popup is gone.</summary>
public sealed class ErrorHandlerViewController : Component, IErrorHandlerViewController
{
    public required IErrorHandlerView View { get; init; }

    public bool IsShown { get; private set; }

    public void Show(int errorCode, ErrorDisplayInfo errorDisplayInfo)
    {
        IsShown = true;
        // Texts come from translators, who may write braces.
        var message = errorDisplayInfo.Message.Replace("{0}", errorCode.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        View.Display(message, errorDisplayInfo.ActionText, () => Loop.Forget(ResolveAction(errorDisplayInfo)));
    }

    public void Hide()
    {
        IsShown = false;
        View.Close();
    }

    private async Task ResolveAction(ErrorDisplayInfo errorDisplayInfo)
    {
        Hide();
        await errorDisplayInfo.OnSubmit();
    }
}
