using App.ErrorHandler.Scripts.Interface;
using Kivo.Api;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;

namespace App.ErrorHandler.Scripts;

/// <summary>
/// Listens to the web-service client and answers each error: not at all, with an action, or with a popup whose one button
/// runs it. The calls fail towards their callers all the same.
/// </summary>
public sealed class ErrorHandlerService : IErrorHandlerService, IOnReleaseBind
{
    private const string PopupAddress = "error_handler";

    // Stands where a message has no code to show.
    private const int NoErrorCode = -1;

    private readonly IApi _api;
    private AssetHandle<NodeTemplate> _template;
    private Node? _popup;
    private (int Code, ErrorDisplayInfo Info)? _waiting;
    private bool _isReleased;

    public ErrorHandlerService(IApi api)
    {
        _api = api;
        _api.OnApiError += HandleApiError;
        _api.OnClientError += HandleClientError;
        Game.Current.Quitting += ReleasePopup;
        Loop.Forget(MakePopup());
    }

    private IErrorHandlerViewController? ViewController => _popup?.Need<IErrorHandlerViewController>();

    public bool ProcessApiError(int errorCode, string endpointName)
    {
        // Made anew for each error, so that it speaks the language of the moment.
        var map = new KivoErrorMap();
        if (map.DefaultWhiteList.Contains(errorCode))
        {
            return false;
        }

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

    public void Tell(ErrorDisplayInfo info) => Handle(NoErrorCode, info, DisplayBehavior.Show);

    public void Close()
    {
        _waiting = null;
        ViewController?.Hide();
    }

    public void OnReleaseBind(Context context)
    {
        _api.OnApiError -= HandleApiError;
        _api.OnClientError -= HandleClientError;
        ReleasePopup();
    }

    private void HandleApiError(int errorCode, string errorMessage, string endpoint) => ProcessApiError(errorCode, endpoint);

    private void HandleClientError(Type type, string endpoint) => ProcessClientError(type, endpoint);

    private void Handle<TKey>(int errorCode, ErrorMapBase<TKey> map, TKey key) =>
        Handle(errorCode, map.ErrorDisplayInfoByKey(key), map.ErrorDisplayBehaviorByKey(key));

    private void Handle(int errorCode, ErrorDisplayInfo info, DisplayBehavior behavior)
    {
        if (behavior == DisplayBehavior.Silent)
        {
            Loop.Forget(info.OnSubmit());
        }
        else if (ViewController is { } view)
        {
            view.Show(errorCode, info);
        }
        else
        {
            _waiting = (errorCode, info);
        }
    }

    private async Task MakePopup()
    {
        _template = await AddressableHelpers.GetAssetByAddress<NodeTemplate>(PopupAddress);
        if (_isReleased || _template.Result is not { } template)
        {
            _template.Release();
            return;
        }

        _popup = template.Instantiate();
        Scene.KeepAcrossLoads(_popup);
        ViewController?.Hide();
        if (_waiting is var (code, info))
        {
            _waiting = null;
            ViewController?.Show(code, info);
        }
    }

    private void ReleasePopup()
    {
        Game.Current.Quitting -= ReleasePopup;
        _isReleased = true;
        _popup?.Destroy();
        _popup = null;
        _template.Release();
    }
}
