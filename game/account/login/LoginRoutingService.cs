/*
 * Loads a signed-in family's account and profiles and chooses its first screen from them.
 * RouteToInitialScreen starts the work without waiting for it, and Route takes the steps in order:
 * data, language, sign-in report, permissions, action items, then the main screen or the
 * onboarding. A refusal that ends the session while the data is loading empties the stored token;
 * other failures, except cancellation, go to StartFailure.
 */
using App.Account;
using App.AccountActionItems.Scripts;
using App.CoreServices.Identity;
using App.DevicePermissions.Scripts;
using App.NavigationObjects;
using App.Services.Identity;
using App.UI.Errors;
using App.Utilities;
using BuildVariant.Scripts;
using Kivo.Api;
using Localization.Scripts;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.LoginRouting;

/// <summary>Gets a signed-in family's data and opens the first screen for it.</summary>
public class LoginRoutingService(
    Navigator navigator,
    AccountModel account,
    AuthenticationService authentication,
    DevicePermissionsService permissions,
    ApiUrl addresses)
{
    /// <summary>
    /// Returns at once and runs under the token of the whole run, not that of the login scene,
    /// which is replaced along the way.
    /// </summary>
    public void RouteToInitialScreen(string accountUuid) => Loop.Forget(Route(accountUuid, Application.RunToken));

    public async Task PopulateAccountData(string accountUuid, CancellationToken ct)
    {
        // Must come first: it fills the ProfileUuids that the next call asks for.
        await account.GetAccount(accountUuid).WaitAsync(ct);
        await account.ProfileModel.GetProfileInfoFromApi(account.ProfileUuids).WaitAsync(ct);
    }

    /// <summary>Tells where families come from that one has signed in, in builds that ask for it.</summary>
    public static void LogAdjustSignIn(AccountModel account)
    {
        if (BuildVariantSystem.SupportsAdjust())
        {
            var config = BuildVariantSystem.Config;
            // A missing product uuid is sent as empty text, while a missing sign-in token stays
            // null.
            account.Analytics.LogSignIn(config.AdjustTokens?.SignIn, account.UserToProductUuid ?? "", config.ZerinProductUuid ?? "");
        }
    }

    /// <summary>Never fails: the game goes on in the old language then.</summary>
    public static async Task SpeakLanguageOf(ProfileModel profiles)
    {
        try
        {
            // A missing active profile, details or locale each ends as empty text instead of an
            // exception.
            await LocalizationSystem.ChangeToTargetLanguage(profiles.ActiveProfile?.ProfileDetails?.ProfileLocale ?? "");
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The child's language can't be loaded; the game goes on in the old one.");
        }
    }

    private async Task Route(string accountUuid, CancellationToken ct)
    {
        // Tells a refusal of the account data from one in a later step: only the first may empty
        // the stored token. The same error from the permissions or action items ends in the
        // general catch.
        var isKnown = false;
        try
        {
            await PopulateAccountData(accountUuid, ct);
            isKnown = true;
            // Settled as soon as the profiles are loaded, but used only when the onboarding is
            // complete.
            var path = account.ProfileModel.IsPlayerUnknown ? "StudentSelector" : "LearningPathBridge";
            await SpeakLanguageOf(account.ProfileModel).WaitAsync(ct);
            TryLogAdjustSignIn();
            if (permissions.HasPendingPermissions)
            {
                await permissions.LaunchPermissionsFlow(navigator).WaitAsync(ct);
            }

            if (account.HasAction)
            {
                await new ActionItemsHandler(account.ActionItems, navigator).ExecuteAllActionItem().WaitAsync(ct);
            }

            if (account.OnboardingComplete)
            {
                Open(path);
            }
            else
            {
                await GoToOnboarding(ct);
            }
        }
        catch (ApiException e) when (!isKnown && SessionRefusals.EndSession(e.ErrorCode))
        {
            Log.Exception(e, "The session has ended. The next start signs in again; the computer keeps its account.");
            authentication.StoreToken("");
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

    private async Task GoToOnboarding(CancellationToken ct)
    {
        // Families get the onboarding itself; teachers get a video that leads on to the
        // StudentSelector.
        if (!account.IsTeacherAccount)
        {
            Open("Onboarding");
            return;
        }

        var path = await account.GetParentOnboardingPath().WaitAsync(ct);
        Open("Video", new VideoNavigationParams
        {
            VideoUrl = addresses.GetCdnUrl(path),
            NextScene = "StudentSelector",
            AreaOfApp = "onboarding",
            ShowLoadingScreen = true,
        });
    }

    private void TryLogAdjustSignIn()
    {
        // Without this catch a failed report would reach Route's own catch and keep the family
        // from its first screen.
        try
        {
            LogAdjustSignIn(account);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "Unable to log sign in with Adjust.");
        }
    }

    private void Open(string route, object? args = null)
    {
        // Replacing needs a screen to replace: with a count of 0 the route is pushed, with 1 or
        // more it takes the place of the current one.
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
