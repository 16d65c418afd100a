using App.ErrorHandler.Scripts;
using App.ErrorHandler.Scripts.Interface;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;

namespace App.UI.Errors;

/// <summary>The one popup for everything that went wrong. It is there from the beginning of the start, and outlives scenes.</summary>
public sealed class ErrorPopup : IOnReleaseBind
{
    private AssetHandle<NodeTemplate> _template;
    private Node? _popup;
    private Task? _making;
    private (int Code, ErrorDisplayInfo Info)? _waiting;
    private bool _isReleased;

    public ErrorPopup() => Game.Current.Quitting += Release;

    public bool IsShown => _waiting is not null || Controller is { IsShown: true };

    private IErrorHandlerViewController? Controller => _popup?.Need<IErrorHandlerViewController>();

    /// <summary>Takes the place of an error that is still shown.</summary>
    public void Show(int errorCode, ErrorDisplayInfo info)
    {
        if (Controller is { } view)
        {
            view.Show(errorCode, info);
            return;
        }

        _waiting = (errorCode, info);
        if (_making is null)
        {
            // Not before it is needed: the letters of the game come a little later than this.
            Loop.Forget(_making = Make());
        }
    }

    public void Close()
    {
        _waiting = null;
        Controller?.Hide();
    }

    public void OnReleaseBind(Context context) => Release();

    private async Task Make()
    {
        _template = await AddressableHelpers.GetAssetByAddress<NodeTemplate>(ErrorPopupTemplate.Address);
        if (_isReleased || _template.Result is not { } template)
        {
            _template.Release();
            return;
        }

        _popup = template.Instantiate();
        Scene.KeepAcrossLoads(_popup);
        Controller?.Hide();
        if (_waiting is var (code, info))
        {
            _waiting = null;
            Controller?.Show(code, info);
        }
    }

    private void Release()
    {
        Game.Current.Quitting -= Release;
        _isReleased = true;
        _popup?.Destroy();
        _popup = null;
        _template.Release();
    }
}
