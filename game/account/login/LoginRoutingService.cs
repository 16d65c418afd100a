using App.Account;
using App.AccountActionItems.Scripts;
using App.Bootloader;
using App.CoreServices.Identity;
using App.DevicePermissions.Scripts;
using App.NavigationObjects;
using App.Utilities;
using BuildVariant.Scripts;
using Kivo.Analytics;
using Kivo.Api;
using Localization.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.LoginRouting;

/// <summary>Gets a signed-in family's data and opens the first screen for it.</summary>
public class LoginRoutingService
{
    public void RouteToInitialScreen(string accountUuid) => Loop.Forget(Route(accountUuid, Application.RunToken));

    public async Task PopulateAccountData(string accountUuid, CancellationToken ct)
    {
        var account = GlobalContext.Need<AccountModel>();
        await account.GetAccount(accountUuid).WaitAsync(ct);
        await account.ProfileModel.GetProfileInfoFromApi(account.ProfileUuids).WaitAsync(ct);
    }

    /// <summary>Never fails: the game goes on in the old language then.</summary>
    public static async Task SpeakLanguageOf(ProfileModel profiles)
    {
        try
        {
            await LocalizationSystem.ChangeToTargetLanguage(profiles.ActiveProfile?.ProfileDetails?.ProfileLocale ?? "");
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The child's language can't be loaded; the game goes on in the old one.");
        }
    }

    public static void LogAdjustSignIn(AccountModel account)
    {
        if (BuildVariantSystem.SupportsAdjust())
        {
            var config = BuildVariantSystem.Config;
            GlobalContext.Need<AnalyticService>().LogSignIn(config.AdjustTokens?.SignIn, account.UserToProductUuid ?? "", config.ZerinProductUuid ?? "");
        }
    }

    private async Task Route(string accountUuid, CancellationToken ct)
    {
        var (navigator, account, apiUrl) = (GlobalContext.Need<Navigator>(), GlobalContext.Need<AccountModel>(), GlobalContext.Need<ApiUrl>());
        var isKnown = false;
        try
        {
            await PopulateAccountData(accountUuid, ct);
            isKnown = true;
            await SpeakLanguageOf(account.ProfileModel).WaitAsync(ct);
            TryLogSignIn(account);
            if (GlobalContext.Need<DevicePermissionsService>() is { HasPendingPermissions: true } permissions)
            {
                await permissions.LaunchPermissionsFlow().WaitAsync(ct);
            }

            if (account.HasAction)
            {
                await new ActionItemsHandler(account.ActionItems).ExecuteAllActionItem().WaitAsync(ct);
            }

            if (account.OnboardingComplete)
            {
                Open(navigator, "LearningPathBridge");
            }
            else
            {
                await GoToOnboarding(account, apiUrl, navigator, ct);
            }
        }
        catch (ApiException e) when (!isKnown && SessionRefusals.EndSession(e.ErrorCode))
        {
            Log.Exception(e, "The session has ended. The next start signs in again; the computer keeps its account.");
            GlobalContext.Need<AuthenticationService>().StoreToken("");
            if (BuildVariantSystem.Config.AutoAccountCreation)
            {
                StartFailure.Tell(e);
            }
            else
            {
                navigator.PushNamed("Login");
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The first screen can't be opened now, and the player can begin again.");
            StartFailure.Tell(e);
        }
    }

    private static async Task GoToOnboarding(AccountModel account, ApiUrl apiUrl, Navigator navigator, CancellationToken ct)
    {
        if (!account.IsTeacherAccount)
        {
            Open(navigator, "Onboarding");
            return;
        }

        var path = await account.GetParentOnboardingPath().WaitAsync(ct);
        Open(navigator, "Video", new VideoNavigationParams
        {
            VideoUrl = apiUrl.GetCdnUrl(path),
            NextScene = "StudentSelector",
            AreaOfApp = "onboarding",
            ShowLoadingScreen = true,
        });
    }

    private static void TryLogSignIn(AccountModel account)
    {
        try
        {
            LogAdjustSignIn(account);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "Unable to log sign in with Adjust.");
        }
    }

    private static void Open(Navigator navigator, string route, object? args = null)
    {
        if (navigator.Count > 0)
        {
            navigator.PushAndReplaceNamed(route, args);
        }
        else
        {
            navigator.PushNamed(route, args);
        }
    }
}
