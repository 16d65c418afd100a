/*
 * Both events of the client lead through ProcessApiError or ProcessClientError to the last Handle,
 * which chooses between a log line, a silent action and the popup. A web-service error is looked
 * up by code first, then by endpoint, and else gets a general message; a client error goes by its
 * exception type. The count in _quiet is shared, so while one Quietly call runs, the errors of
 * other calls are only logged too.
 */
using App.ErrorHandler.Scripts.Interface;
using App.UI.Errors;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.ErrorHandler.Scripts;

/// <summary>
/// Listens to the web-service client and answers each error: not at all, with an action, or with a popup whose one button
/// runs it. The calls fail towards their callers all the same.
/// </summary>
public sealed class ErrorHandlerService : IErrorHandlerService, IOnReleaseBind
{
    // Stands where a message has no code to show.
    private const int NoErrorCode = -1;

    private readonly IApi _api;
    private readonly ErrorPopup _popup;
    /// <summary>
    /// Number of Quietly calls under way. A count and not a flag, so that the first of two
    /// overlapping calls to end doesn't end the silence of the other.
    /// </summary>
    private int _quiet;

    public ErrorHandlerService(IApi api, ErrorPopup popup)
    {
        (_api, _popup) = (api, popup);
        _api.OnApiError += HandleApiError;
        _api.OnClientError += HandleClientError;
    }

    public bool ProcessApiError(int errorCode, string endpointName)
    {
        // Made anew for each error, so that it speaks the language of the moment.
        var map = new KivoErrorMap();
        // Asked before the other tables: a listed code returns false here, even if its endpoint
        // has an entry.
        if (map.DefaultWhiteList.Contains(errorCode))
        {
            return false;
        }

        // Code goes before endpoint: 123507 from account_login shows NothingSaved, though that
        // endpoint's entry is silent.
        if (map.DefaultBlackList.ContainsError(errorCode))
        {
            Handle(errorCode, map.DefaultBlackList, errorCode);
        }
        else if (map.DefaultErrorByEndpoint.ContainsError(endpointName))
        {
            Handle(errorCode, map.DefaultErrorByEndpoint, endpointName);
        }
        else
        {
            Handle(errorCode, ErrorActionOptions.SomethingWentWrong, DisplayBehavior.Show);
        }

        return true;
    }

    public bool ProcessClientError(Type errorType, string endpointName)
    {
        var map = new KivoErrorMap().DefaultClientErrors;
        if (map.ContainsError(errorType))
        {
            Handle(NoErrorCode, map, errorType);
        }
        else
        {
            Handle(NoErrorCode, ErrorActionOptions.SomethingWentWrong, DisplayBehavior.Show);
        }

        return true;
    }

    /// <summary>
    /// Goes through Handle as well, so during a Quietly call this is only logged.
    /// </summary>
    public void Tell(ErrorDisplayInfo info) => Handle(NoErrorCode, info, DisplayBehavior.Show);

    public void Close() => _popup.Close();

    public async Task<T> Quietly<T>(Func<Task<T>> call)
    {
        _quiet++;
        try
        {
            return await call();
        }
        finally
        {
            // Stands in finally because a call that throws would otherwise keep later errors from
            // the player for good.
            _quiet--;
        }
    }

    public void OnReleaseBind(Context context)
    {
        // The subscriptions of the constructor end here; otherwise the client would go on calling
        // a released service.
        _api.OnApiError -= HandleApiError;
        _api.OnClientError -= HandleClientError;
    }

    private void HandleApiError(int errorCode, string errorMessage, string endpoint) => ProcessApiError(errorCode, endpoint);

    private void HandleClientError(Type type, string endpoint) => ProcessClientError(type, endpoint);

    private void Handle<TKey>(int errorCode, ErrorMapBase<TKey> map, TKey key) =>
        Handle(errorCode, map.ErrorDisplayInfoByKey(key), map.ErrorDisplayBehaviorByKey(key));

    private void Handle(int errorCode, ErrorDisplayInfo info, DisplayBehavior behavior)
    {
        if (_quiet > 0)
        {
            Log.Warning($"Nobody is told of error {errorCode}: a tool has asked for it.");
        }
        else if (behavior == DisplayBehavior.Silent)
        {
            Loop.Forget(info.OnSubmit());
        }
        else
        {
            _popup.Show(errorCode, info);
        }
    }
}
