using App.Loading;
using App.Utilities;
using Zerin.DevicePermission;
using Zerin.DevicePermission.Mic;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.DevicePermissions.Scripts;

/// <summary>Shows one explanation after the other, each until its question is answered.</summary>
public sealed class PermissionScreenViewController : Component
{
    private readonly Navigator _navigator = GlobalContext.Need<Navigator>();
    private readonly ILoadingScreen _loadingScreen = GlobalContext.Need<ILoadingScreen>();
    private readonly DevicePermissionsService _service = GlobalContext.Need<DevicePermissionsService>();

    public required NodeTemplate MicView { get; init; }

    /// <summary>Where the explanations appear.</summary>
    public required Node Place { get; init; }

    protected override void OnStart() => Loop.Forget(AskForAll(Token));

    private async Task AskForAll(CancellationToken ct)
    {
        await SmartOrientation.WaitForOrientation(ScreenOrientation.Portrait).WaitAsync(ct);
        foreach (var permission in _service.PendingPermissions)
        {
            if (FindView(permission) is { } template)
            {
                await Ask(permission, template.Instantiate<PermissionScreenView>(Place), ct);
            }
        }

        await MarkFinished(ct);
    }

    private NodeTemplate? FindView(DevicePermission permission)
    {
        if (permission is MicPermission)
        {
            return MicView;
        }

        Log.Error($"Device Permission of type {permission.GetType().Name} has no associated screen!");
        return null;
    }

    private async Task Ask(DevicePermission permission, PermissionScreenView view, CancellationToken ct)
    {
        var pressed = new TaskCompletionSource();
        view.Display(() => pressed.TrySetResult());
        Loop.Forget(_loadingScreen.HideFull());
        await pressed.Task.WaitAsync(ct);
        view.Lock();
        await permission.RequestPermission().WaitAsync(ct);
        view.Node.Destroy();
    }

    /// <summary>The loading screen stays up for whatever comes next.</summary>
    private async Task MarkFinished(CancellationToken ct)
    {
        await _loadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        await SmartOrientation.WaitForOrientation(ScreenOrientation.LandscapeLeft).WaitAsync(ct);
        var args = (DevicePermissionNavArgs?)_navigator.TopItem.Args;
        _navigator.Pop();
        args?.IsFinished = true;
    }
}
