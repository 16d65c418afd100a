/*
 * Lets ErrorHandlerViewController fill the popup without knowing its widgets.
 */
namespace App.ErrorHandler.Scripts.Interface;

public interface IErrorHandlerView
{
    void Display(string message, string btnText, Action? cta);

    void Close();
}
