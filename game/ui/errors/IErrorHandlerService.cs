namespace App.ErrorHandler.Scripts.Interface;

/// <summary>Decides what the player hears of a failed call to a web service.</summary>
public interface IErrorHandlerService
{
    /// <summary>False when the error needs no answer.</summary>
    bool ProcessApiError(int errorCode, string endpointName);

    /// <summary>Tells of a failure that is not a web service's.</summary>
    void Tell(ErrorDisplayInfo info);

    /// <summary>Whatever fails meanwhile is only logged: for tools, which expect refusals.</summary>
    Task<T> Quietly<T>(Func<Task<T>> call);

    /// <summary>Takes the popup away.</summary>
    void Close();
}
