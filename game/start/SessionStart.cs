using App.Account;
using App.Activities.Frame;
using App.Core.Bootloader;
using App.CoreServices.DeepLinks;
using App.CoreServices.Identity;
using App.LoginRouting;
using BuildVariant.Scripts;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Start;

/// <summary>The last step of the start: makes sure that somebody is signed in, and hands over to the login router.</summary>
internal static class SessionStart
{
    private const string LoginRoute = "Login";
    private const int PatienceWithPostMs = 5000;

    /// <summary>Ends when the first page is chosen. Fails when there is nobody to choose it for.</summary>
    public static async Task SessionValidate(CancellationToken ct)
    {
        var authentication = GlobalContext.Need<AuthenticationService>();
        if (!string.IsNullOrEmpty(authentication.GetStoredToken()))
        {
            if (await TryOpen(ct))
            {
                return;
            }

            // Nobody knows this session any more. The computer's own account is still there.
            authentication.StoreToken("");
        }

        // A parent who comes from the login page wants the account of that page.
        if (!BuildVariantSystem.Config.AutoAccountCreation || GlobalContext.Need<DeepLinkService>().HasPendingLink)
        {
            GlobalContext.Need<Navigator>().PushNamed(LoginRoute);
            return;
        }

        await RetrieveToken(ct);
        if (!await TryOpen(ct))
        {
            throw new InvalidOperationException("The account service doesn't know the session that it has just given.");
        }
    }

    /// <summary>Signs in with an account of this computer's own, which is made the first time.</summary>
    private static async Task RetrieveToken(CancellationToken ct)
    {
        var (account, authentication) = (GlobalContext.Need<AccountModel>(), GlobalContext.Need<AuthenticationService>());
        if (string.IsNullOrEmpty(authentication.GetStoredAccountSeed()))
        {
            authentication.StoreAccountSeed(GenerateAccountSeed());
        }

        var seed = authentication.GetStoredAccountSeed();
        if (StartOptions.Current.Family is { } family && (await family.WaitAsync(ct)).GiveTo(seed))
        {
            Log.Warning("This computer had lost its account, and has found the family that played here.");
        }

        string? token;
        try
        {
            token = await account.CreateDefaultAccount(seed).WaitAsync(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // It is there already.
            token = await account.LoginDefaultAccount(seed).WaitAsync(ct);
        }

        if (string.IsNullOrEmpty(token))
        {
            throw new InvalidOperationException("The account service gave this computer no session.");
        }

        authentication.StoreToken(token);
    }

    // Whoever knows it has the account, so it must not come from repeatable numbers.
    private static string GenerateAccountSeed() => Guid.NewGuid().ToString();

    /// <summary>False when the service doesn't know the session.</summary>
    private static async Task<bool> TryOpen(CancellationToken ct)
    {
        var authentication = GlobalContext.Need<AuthenticationService>();
        var (isSuccess, accountUuid) = await authentication.AuthenticateSession(GlobalContext.Need<IApi>(), "", "", "").WaitAsync(ct);
        if (isSuccess && accountUuid is not null)
        {
            // The path begins with what the service knows.
            await Loop.WithTimeout(WinPost.Current.SendLeft(GlobalContext.Need<IApi>(), GlobalContext.Need<AccountModel>().ProfileModel, ct), PatienceWithPostMs, ct);
            GlobalContext.Need<LoginRoutingService>().RouteToInitialScreen(accountUuid);
            return true;
        }

        return authentication.IsSessionUnknown
            ? false
            : throw new InvalidOperationException("The account service did not confirm the session.");
    }
}
