namespace App.ErrorHandler.Scripts.Interface;

/// <summary>Decides what the player hears of a failed call to a web service.</summary>
public interface IErrorHandlerService
{
    /// <summary>False when the error needs no answer.</summary>
    bool ProcessApiError(int errorCode, string endpointName);

    /// <summary>Takes the popup away.</summary>
    void Close();
}
