/*
 * Walks through the pending permissions in portrait and then returns to the page before. For each
 * one with a view, Ask shows the explanation, waits for a press, requests the permission and
 * removes the view. MarkFinished then turns the device back to landscape, pops the page and sets
 * IsFinished, for which LaunchPermissionsFlow is waiting. With nothing pending it goes straight to
 * that last step.
 */
using App.Core.Utilities;
using App.Loading;
using App.Utilities;
using Zerin.DevicePermission;
using Zerin.DevicePermission.Mic;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.DevicePermissions.Scripts;

/// <summary>Shows one explanation after the other, each until its question is answered.</summary>
public sealed class PermissionScreenViewController : Component
{
    public required DevicePermissionsService Permissions { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required NodeTemplate MicView { get; init; }

    /// <summary>Where the explanations appear.</summary>
    public required Node Place { get; init; }

    protected override void OnStart() => Loop.Forget(AskForAll(Token));

    private async Task AskForAll(CancellationToken ct)
    {
        await SmartOrientation.WaitForOrientation(ScreenOrientation.Portrait).WaitAsync(ct);
        // The list is built once, before the loop, so answers given on the way don't change it.
        foreach (var permission in Permissions.PendingPermissions)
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

        // Such a permission is skipped without being requested, and the others still get their
        // turn.
        Log.Error($"Device Permission of type {permission.GetType().Name} has no associated screen!");
        return null;
    }

    private async Task Ask(DevicePermission permission, PermissionScreenView view, CancellationToken ct)
    {
        var pressed = new TaskCompletionSource();
        // TrySetResult ignores a second press, where SetResult would throw.
        view.Display(() => pressed.TrySetResult());
        // Only now is there a view to see, so the loading screen stays up until this point.
        Loop.Forget(LoadingScreen.HideFull());
        await pressed.Task.WaitAsync(ct);
        // Keeps the button from being pressed again while the request is open.
        view.Lock();
        await permission.RequestPermission().WaitAsync(ct);
        view.Node.Destroy();
    }

    /// <summary>The loading screen stays up for whatever comes next.</summary>
    private async Task MarkFinished(CancellationToken ct)
    {
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        await SmartOrientation.WaitForOrientation(ScreenOrientation.LandscapeLeft).WaitAsync(ct);
        // Read before Pop, after which the top item is no longer this page.
        var args = (DevicePermissionNavArgs?)Navigator.TopItem.Args;
        Navigator.Pop();
        args?.IsFinished = true;
    }
}
