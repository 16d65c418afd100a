using App.Account;
using App.CoreServices.Webview;
using App.OnAppStatusUpdate;
using Zerin.Engine;
using Zerin.State;

namespace App.Bootloader;

/// <summary>
/// Refreshes the family's data when the player comes back to the game, and tells the services of it and of the game's
/// end. Made once, before the first scene.
/// </summary>
public sealed class AppStatusChangeHandler : Component
{
    /// <summary>Makes the game's one handler, which outlives all scenes.</summary>
    public static void Create()
    {
        var node = new Node("AppStatus", new AppStatusChangeHandler());
        node.SetParent(null);
        Scene.KeepAcrossLoads(node);
    }

    protected override void OnCreate() => WebviewService.CameBack += Refresh;

    protected override void OnDestroy() => WebviewService.CameBack -= Refresh;

    protected override void OnFocus(bool hasFocus)
    {
        // On a Mac only coming back counts; the other desktops also refresh when the player leaves.
        if (hasFocus || Platform.Current.Kind != PlatformKind.MacOS)
        {
            Refresh();
        }
    }

    protected override void OnQuit()
    {
        try
        {
            GlobalContext.Context.Find<OnAppStatusUpdateService>()?.UpdateOnAppQuit();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error($"The services were not told that the game ends: {e.Message}");
        }
    }

    private static void Refresh() => Loop.Forget(UpdateOnResume(Application.RunToken));

    private static async Task UpdateOnResume(CancellationToken ct)
    {
        if (GlobalContext.Context.Find<AccountModel>() is not { AccountUuid: not null } account)
        {
            return; // Nobody is signed in yet.
        }

        try
        {
            await account.GetAccount(account.AccountUuid, isAsked: false).WaitAsync(ct);
            await account.ProfileModel.GetProfileInfoFromApi([.. account.ProfileUuids], isAsked: false).WaitAsync(ct);
            GlobalContext.Need<OnAppStatusUpdateService>().UpdateOnFocus();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error($"The family's data was not refreshed: {e.Message}");
        }
    }
}
