/*
 * Takes an account from its uuid to the first page the family sees. RouteToInitialScreen starts
 * Route without waiting; Route loads the account and its profiles, switches to the active child's
 * language, reports the sign-in and opens the learning path or the onboarding. It keeps no state:
 * the navigator, the account and the addresses are looked up in GlobalContext on each call, so
 * they must be bound before. An ApiException resets the stored token and can lead to the login
 * page, while other errors go to StartFailure.
 */
using App.Account;
using App.Bootloader;
using App.CoreServices.Identity;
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

/// <summary>Loads a signed-in family and chooses its first screen.</summary>
public class LoginRoutingService
{
    private const string PathRoute = "LearningPathBridge";
    private const string OnboardingRoute = "Onboarding";
    private const string VideoRoute = "Video";
    private const string LoginRoute = "Login";

    /// <summary>Goes on by itself; nobody waits for it.</summary>
    public void RouteToInitialScreen(string accountUuid) => Loop.Forget(Route(accountUuid, Application.RunToken));

    private static async Task Route(string accountUuid, CancellationToken ct)
    {
        var navigator = GlobalContext.Context.GetBinding<Navigator>().Value;
        var account = GlobalContext.Context.GetBinding<AccountModel>().Value;
        var apiUrl = GlobalContext.Context.GetBinding<ApiUrl>().Value;
        try
        {
            // Must finish before OnboardingComplete is read below. WaitAsync gives up only the
            // waiting when the run ends; the request itself is not told.
            await PopulateAccountData(account, accountUuid).WaitAsync(ct);
            LogAdjustSignIn(account);
            if (account.OnboardingComplete)
            {
                Open(navigator, PathRoute);
            }
            else
            {
                await GoToOnboarding(account, apiUrl, navigator).WaitAsync(ct);
            }
        }
        catch (ApiException e)
        {
            // The device's own account stays known: it is the only way back to the child's progress.
            Log.Exception(e, "Error while Getting Account");
            GlobalContext.Context.GetBinding<AuthenticationService>().Value.StoreToken("");
            if (!BuildVariantSystem.Config.AutoAccountCreation)
            {
                navigator.PushNamed(LoginRoute);
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The family's first screen could not be opened.");
            await StartFailure.Tell(ct);
        }
    }

    private static async Task PopulateAccountData(AccountModel account, string accountUuid)
    {
        await account.GetAccount(accountUuid);
        // Comes after GetAccount because the uuids are read from the account that call loads.
        await account.ProfileModel.GetProfileInfoFromApi(account.ProfileUuids);
        // A missing profile, missing details or a missing locale all end here in the same way: the
        // language stays as it is.
        if (account.ProfileModel.ActiveProfile?.ProfileDetails?.ProfileLocale is { } locale)
        {
            await ChangeLanguage(locale);
        }
    }

    /// <summary>
    /// Catches its own failures, since one that reached Route would cost the family its first page.
    /// </summary>
    private static async Task ChangeLanguage(string locale)
    {
        try
        {
            await LocalizationSystem.ChangeToTargetLanguage(locale);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The child's language could not be loaded; the game goes on in the old one.");
        }
    }

    /// <summary>
    /// Has its own try for the same reason: Route must go on to a page even when the sign-in can't
    /// be reported.
    /// </summary>
    private static void LogAdjustSignIn(AccountModel account)
    {
        if (!BuildVariantSystem.SupportsAdjust())
        {
            return;
        }

        try
        {
            var config = BuildVariantSystem.Config;
            GlobalContext.Context.GetBinding<AnalyticService>().Value.LogSignIn(
                config.AdjustTokens?.SignIn, account.UserToProductUuid ?? "", config.ZerinProductUuid ?? "");
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "Unable to log sign in with Adjust.");
        }
    }

    private static async Task GoToOnboarding(AccountModel account, ApiUrl apiUrl, Navigator navigator)
    {
        // Teachers see a video first, whose NextScene then leads to StudentSelector; the others go
        // straight to the onboarding.
        if (!account.IsTeacherAccount)
        {
            Open(navigator, OnboardingRoute);
            return;
        }

        var path = await account.GetParentOnboardingPath();
        Open(navigator, VideoRoute, new VideoNavigationParams
        {
            VideoUrl = apiUrl.GetCdnUrl(path),
            NextScene = "StudentSelector",
            AreaOfApp = "onboarding",
            ShowLoadingScreen = true,
        });
    }

    private static void Open(Navigator navigator, string route, object? arguments = null)
    {
        // With a count of 0 there is no page to replace, so the route is pushed; from 1 on it
        // takes the place of the current page.
        if (navigator.Count < 1)
        {
            navigator.PushNamed(route, arguments);
        }
        else
        {
            navigator.PushAndReplaceNamed(route, arguments);
        }
    }
}
