namespace App.ErrorHandler.Scripts.Interface;

public interface IErrorHandlerViewController
{
    bool IsShown { get; }

    /// <summary>Takes the place of an error that is still shown.</summary>
    void Show(int errorCode, ErrorDisplayInfo errorDisplayInfo);

    void Hide();
}
