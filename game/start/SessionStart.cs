using App.Account;
using App.CoreServices.DeepLinks;
using App.CoreServices.Identity;
using App.LoginRouting;
using BuildVariant.Scripts;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Bootloader;

/// <summary>The last step of the start: makes sure that somebody is signed in, and hands over to the login router.</summary>
internal static class SessionStart
{
    private const string LoginRoute = "Login";

    private static readonly TimeSpan PatienceWithErrorHandler = TimeSpan.FromSeconds(10);

    /// <summary>Ends when the first page is chosen. Fails when there is nobody to choose it for.</summary>
    public static async Task SessionValidate(CancellationToken ct)
    {
        if (!string.IsNullOrEmpty(GlobalContext.Need<IdentityModel>().Token))
        {
            await AuthenticateSession(ct);
        }
        else
        {
            await HandleMissingToken(ct);
        }
    }

    private static async Task HandleMissingToken(CancellationToken ct)
    {
        // A parent who comes from the login page wants the account of that page.
        if (BuildVariantSystem.Config.AutoAccountCreation && !GlobalContext.Need<DeepLinkService>().HasPendingLink)
        {
            await RetrieveToken(ct);
            await AuthenticateSession(ct);
        }
        else
        {
            GlobalContext.Need<Navigator>().PushNamed(LoginRoute);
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

    private static async Task AuthenticateSession(CancellationToken ct)
    {
        var (isSuccess, accountUuid) = await GlobalContext.Need<AuthenticationService>().AuthenticateSession(GlobalContext.Need<IApi>(), "", "", "").WaitAsync(ct);
        if (isSuccess && accountUuid is not null)
        {
            GlobalContext.Need<LoginRoutingService>().RouteToInitialScreen(accountUuid);
            return;
        }

        // The error handler answers most refusals by signing out and starting again, which ends this wait.
        await Loop.Delay(PatienceWithErrorHandler, ct);
        throw new InvalidOperationException("The account service did not confirm the session.");
    }
}
