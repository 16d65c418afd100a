/*
 * Fills and empties the widgets of the error popup for ErrorHandlerViewController. Display and
 * Close both clear the button, so the action of an earlier error doesn't stay on it.
 */
using App.ErrorHandler.Scripts.Interface;
using Zerin.Engine;

namespace App.ErrorHandler.Scripts;

public sealed class ErrorHandlerView : Component, IErrorHandlerView
{
    public required Label MessageText { get; init; }
    public required Label ButtonText { get; init; }
    public required Button Button { get; init; }

    /// <summary>Everything that is seen of the popup.</summary>
    public required Node Background { get; init; }

    public void Display(string message, string btnText, Action? cta)
    {
        // Display can follow Display without a Close between; one tap would then run both actions.
        Button.RemoveAllListeners();
        MessageText.Text = message;
        ButtonText.Text = btnText;
        Button.Clicked += cta;
        Background.Active = true;
    }

    public void Close()
    {
        Background.Active = false;
        MessageText.Text = "";
        ButtonText.Text = "";
        Button.RemoveAllListeners();
    }
}
