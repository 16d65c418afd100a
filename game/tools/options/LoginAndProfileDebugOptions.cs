using System.ComponentModel;
using App.Account;
using App.Account.Hud;
using App.CoreServices.Identity;
using App.LearningPath.Tools;
using App.Tools.Panel;
using App.Utilities;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.DebugMenu;

/// <summary>Ways around login and the questions about a child.</summary>
[DisplayName("Family")]
public sealed class LoginAndProfileDebugOptions
{
    private const int FirstLevel = 1;
    private const string StoredRoute = "parent_route";
    private const string StoredLanguage = "parent_language";
    private const string UsualRoute = "parents";

    private static AccountModel Account => GlobalContext.Need<AccountModel>();

    private static AuthenticationService Identity => GlobalContext.Need<AuthenticationService>();

    [Category("Tickets")]
    public int TicketAmount { get; set; } = 10;

    [DisplayName("Add (or take) tickets")]
    public async Task AddSubtractTickets()
    {
        try
        {
            var reply = await ToolApi.CallInternal<InProfile.AddTicketsResponse>(
                "add_tickets", new InProfile.AddTicketsRequest { ProfileUuid = Account.ProfileModel.ActiveProfileUuid ?? "", NumberOfTickets = TicketAmount });
            TicketMessage = $"Success, total: {reply.TicketsCount}";
            Account.ProfileModel.ActiveProfile?.TicketsCount = reply.TicketsCount;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
            TicketMessage = "Failed to Add/Subtract tickets";
        }
    }

    public string TicketMessage { get; private set; } = "";

    [Category("Children")]
    public string FirstName { get; set; } = "";

    public string LastName { get; set; } = "";

    [DisplayName("Create child")]
    public async Task CreateChildProfile()
    {
        var details = new PsProfile.ProfileDetails { FirstName = FirstName, LastName = LastName, Birthdate = "2010-01", HasCompletedLpFtue = true, HasCompletedPetParkFtue = true };
        var child = await ToolApi.Quietly(() => Account.ProfileModel.CreateChild(Account.GroupUuid ?? "", FirstLevel, details));
        ProfileMessage = child is null ? "Failed to create profile." : "Successfully created child profile!";
        if (child is not null)
        {
            ProfileUuid = child;
            await RefreshAccount();
        }
    }

    [DisplayName("Change to child")]
    public async Task ChangeToChildProfile()
    {
        await RefreshAccount();
        ProfileMessage = "Did not change profile.";
        if (Account.ProfileModel.ChangeProfile(ProfileUuid))
        {
            ProfileMessage = "Changed profile!";
            LearningPathDebugMenu.ReturnToPath();
        }
    }

    public string ProfileMessage { get; private set; } = "";

    public string ProfileUuid { get; set; } = "";

    [Category("Login")]
    public string Email { get; set; } = "";

    [PasswordPropertyText(true)]
    public string Password { get; set; } = "";

    [DisplayName("Create account")]
    public async Task CreateAccount()
    {
        LoginMessage = await Succeeds(async () =>
        {
            await Account.CreateAccount(Email, Password);
            return true;
        }) ? "New account creation successful!" : "Unable to create a new account!";
    }

    [DisplayName("Log in")]
    public async Task Login() => LoginMessage =
        await Succeeds(async () => await LoginAndSetInfo(await Account.Login(Email, Password), Account.AccountUuid)) ? "Login successful!" : "Unable to login!";

    [PasswordPropertyText(true)]
    public string Token { get; set; } = "";

    [DisplayName("Log in with token")]
    public async Task LoginWithToken()
    {
        try
        {
            var reply = await ToolApi.CallInternal<InAccount.LogInByTokenResponse>("log_in_token", new InAccount.LogInByTokenRequest { Token = Token });
            LoginMessage = await LoginAndSetInfo(reply.Token, reply.AccountUuid) ? "Login successful!" : "Unable to login!";
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
            LoginMessage = "Token has expired";
        }
    }

    public string LoginMessage { get; private set; } = "";

    [DisplayName("Go to the login page")]
    public void GoToLoginScene() => GlobalContext.Need<Navigator>().PushNamed("Login");

    [Category("Parents")]
    [PasswordPropertyText(true)]
    public string AccountToken => GlobalContext.Context.Find<AuthenticationService>()?.GetStoredToken() ?? "";

    public string AccountUuid => GlobalContext.Context.Find<AccountModel>()?.AccountUuid ?? "";

    public string ParentRoute { get; set => Preferences.SetString(StoredRoute, field = value); } = Preferences.GetString(StoredRoute, UsualRoute);

    /// <summary>Such as "vi"; empty for that of the browser.</summary>
    public string ParentLanguage { get; set => Preferences.SetString(StoredLanguage, field = value); } = Preferences.GetString(StoredLanguage);

    [DisplayName("Copy the address of the pages for parents")]
    public async Task CopyParentUrl() => Application.CopyText(await FindParentSectionUrl());

    [DisplayName("Open the pages for parents")]
    public async Task GoToParentSection() => await Application.OpenUrl(await FindParentSectionUrl());

    // No entry shows it: it lets somebody in.
    private async Task<string> FindParentSectionUrl()
    {
        var page = new ParentPage(GlobalContext.Need<IApi>(), GlobalContext.Need<ApiUrl>(), GlobalContext.Need<IdentityModel>(), Account);
        var address = (await page.FindAddress()).Replace(UsualRoute, ParentRoute, StringComparison.Ordinal);
        return ParentLanguage.Length > 0 ? $"{address}{(address.Contains('?', StringComparison.Ordinal) ? '&' : '?')}lang={ParentLanguage}" : address;
    }

    private static async Task RefreshAccount()
    {
        await Account.GetAccount(Account.AccountUuid);
        await Account.ProfileModel.GetProfileInfoFromApi(Account.ProfileUuids);
    }

    private static async Task<bool> Succeeds(Func<Task<bool>> action)
    {
        try
        {
            return await ToolApi.Quietly(action);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
            return false;
        }
    }

    /// <summary>When the family can't be read, the one before stays signed in.</summary>
    private async Task<bool> LoginAndSetInfo(string? token, string? accountUuid)
    {
        if (string.IsNullOrEmpty(token))
        {
            return false;
        }

        var before = Identity.GetStoredToken();
        Identity.StoreToken(token);
        try
        {
            await Account.GetAccount(accountUuid);
            await Account.ProfileModel.GetProfileInfoFromApi(Account.ProfileUuids);
        }
        catch
        {
            Identity.StoreToken(before);
            throw;
        }

        // The child who played last may be one of another family.
        var children = Account.ProfileModel.ChildProfiles.Select(static child => child.ProfileUuid).ToArray();
        var next = children.Contains(Account.ProfileModel.ActiveProfileUuid) ? Account.ProfileModel.ActiveProfileUuid : children.FirstOrDefault();
        if (next is not null && Account.ProfileModel.ChangeProfile(next))
        {
            (ProfileMessage, ProfileUuid) = ("Profile swapped!", next);
            LearningPathDebugMenu.ReturnToPath();
        }

        return true;
    }
}
