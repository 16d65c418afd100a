/*
 * Holds the signed-in account's state and makes the account service's calls that fill, change or
 * clear it. Requests go through Call, which logs a failure and throws it on; the login methods go
 * through TryLogin, which turns that failure into null. Methods that change the state write their
 * fields first and notify the listeners once afterwards. The model makes its own ProfileModel and
 * passes that model's changes to the analytics. Creating this device's account or logging in to it
 * gives only a token, so GetAccount has to follow before the state describes the account.
 */
using App.CoreServices.Identity;
using Google.Protobuf;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.Account;

/// <summary>The signed-in account, and every call to the account service. Owns the profiles.</summary>
public class AccountModel : Model<AccountState>
{
    private readonly IApi _api;
    /// <summary>
    /// Used here only to empty the token when the account is forgotten.
    /// </summary>
    private readonly IdentityModel _identity;

    public AccountModel(IApi api, AnalyticService analyticService, IdentityModel identity) : base(new AccountState())
    {
        (_api, Analytics, _identity) = (api, analyticService, identity);
        ProfileModel = new ProfileModel(api);
        // The handlers are not removed again, as the profile model is made here and belongs to
        // this model.
        ProfileModel.OnChangeProfile += ProfileChangeHandler;
        ProfileModel.OnCreateProfile += ProfileCreateHandler;
    }

    /// <summary>After a logout that the server confirmed.</summary>
    public event Action? OnLogout;

    /// <summary>Hears what the family does.</summary>
    public AnalyticService Analytics { get; }

    public ProfileModel ProfileModel { get; }

    public string? AccountUuid => State.AccountUuid;

    public IReadOnlyList<string> ProfileUuids => State.ProfileUuids;

    public string? GroupUuid => State.GroupUuid;

    public string? UserToProductUuid => State.UserToProductUuid;

    public IReadOnlyList<AcAccount.ActionItem> ActionItems => State.ActionItems;

    public bool OnboardingComplete => State.OnBoardingComplete;

    public bool IsLegacyAccount => State.IsLegacyAccount;

    public bool IsTeacherAccount => State.AccountType == AcAccount.AccountType.EmsTeacher;

    public bool HasAction => State.ActionItems.Count > 0;

    /// <summary>For developers: an account with a name and a password.</summary>
    public async Task CreateAccount(string username, string password)
    {
        var request = new AcAccount.CreateTestAccountRequest { Username = username, Password = password };
        var reply = await Call<AcAccount.CreateTestAccountResponse>("account_create", request, "Unable to create an account.");
        // The profiles, action items and onboarding flag are not taken from this reply; they keep
        // their values until GetAccount loads them.
        State.AccountUuid = reply.AccountUuid;
        State.UserToProductUuid = reply.UserToProductUuid;
        State.AccountType = reply.AccountType;
        State.GroupUuid = reply.GroupUuid;
        State.OwnerProfileUuid = reply.OwnerProfileUuid;
        NotifyListeners();
    }

    /// <summary>Makes this device's own account and gives its session token.</summary>
    public async Task<string> CreateDefaultAccount(string username)
    {
        var request = new AcAccount.CreateFreemiumAccountRequest
        {
            Username = username,
            Password = "",
            UsernameType = AcAccount.UsernameType.DeviceId,
        };
        // The name opens the account, so it is never logged.
        var reply = await Call<AcAccount.CreateFreemiumAccountResponse>(
            "account_create_freemium", request, "Unable to create default account for username: ");
        // The state is left alone: the caller gets the token, and the account uuid is not kept.
        return reply.Token;
    }

    /// <summary>Gives a session token of this device's own account, or null.</summary>
    public Task<string?> LoginDefaultAccount(string username)
    {
        var request = new AcAccount.LoginRequest { Username = username, Password = "", UsernameType = AcAccount.UsernameType.DeviceId };
        // Nothing is kept from the reply, unlike in Login, so listeners aren't notified either.
        return TryLogin(request, "Error while logging in by username: ", static _ => { });
    }

    /// <summary>Gives a session token, or null.</summary>
    public Task<string?> Login(string username, string password)
    {
        var request = new AcAccount.LoginRequest { Username = username, Password = password };
        return TryLogin(request, "Error while logging in.", reply =>
        {
            // Only these two values are kept; the account type, profiles and the rest wait for
            // GetAccount.
            State.AccountUuid = reply.AccountUuid;
            State.GroupUuid = reply.GroupUuid;
            NotifyListeners();
        });
    }

    /// <summary>When the server doesn't confirm it, everything stays as it is and the call fails.</summary>
    public async Task Logout()
    {
        // An answer that comes after a restart must not sign out whoever plays by then.
        await Call<AcAccount.LogoutResponse>("account_logout", Arguments.Empty, "Error while logging out.").WaitAsync(Application.RunToken);
        // Runs only when the call above has succeeded, and before the event, so whoever hears
        // OnLogout finds the account already empty.
        ClearData();
        OnLogout?.Invoke();
    }

    public async Task UpdateAccount(bool isLegacyAccount)
    {
        var request = new AcAccount.UpdateRequest
        {
            AccountUuid = AccountUuid,
            AccountDetails = new() { IsLegacyAccount = isLegacyAccount },
        };
        var reply = await Call<AcAccount.UpdateResponse>("account_update", request, "Error while updating account.");
        State.AccountType = reply.AccountType;
        State.AccountUuid = reply.AccountUuid;
        State.GroupUuid = reply.GroupUuid;
        // A reply without details counts as agreement: when true was sent and no details come
        // back, true is kept.
        State.IsLegacyAccount = reply.AccountDetails?.IsLegacyAccount ?? isLegacyAccount;
        State.OwnerProfileUuid = reply.OwnerProfileUuid;
        State.UserToProductUuid = reply.UserToProductUuid;
        NotifyListeners();
    }

    /// <param name="accountUuid">Whose account.</param>
    /// <param name="isAsked">False for a refresh that nobody waits for: when it fails, nobody is told.</param>
    public async Task GetAccount(string? accountUuid, bool isAsked = true)
    {
        var failure = $"Error while getting account {accountUuid}";
        // The details must be asked for, since a reply without them is treated as a failure below.
        var request = new AcAccount.GetRequest { AccountUuid = accountUuid, IncludeDetails = true, IncludeActionItems = true };
        var reply = await Call<AcAccount.GetResponse>("account_get", request.ToByteArray(), failure, isAsked);
        // Checked before the first write to the state, so an incomplete reply leaves the former
        // account whole.
        var details = reply.AccountDetails ?? throw Missing("account_details", failure);
        State.AccountUuid = reply.AccountUuid;
        State.UserToProductUuid = reply.UserToProductUuid;
        State.AccountType = reply.AccountType;
        State.GroupUuid = reply.GroupUuid;
        State.OwnerProfileUuid = reply.OwnerProfileUuid;
        State.IsLegacyAccount = details.IsLegacyAccount;
        State.OnBoardingComplete = details.IsOnboardingComplete;
        // This puts a new list in place, while the profile uuids below are refilled in the same
        // list. Whoever holds ProfileUuids from before sees it change; whoever holds ActionItems
        // keeps the old items.
        State.ActionItems = [.. reply.ActionItems];
        State.ProfileUuids.Clear();
        State.ProfileUuids.AddRange(reply.ProfileUuids);
        NotifyListeners();
    }

    /// <summary>Path of the parents' video below the content root.</summary>
    public async Task<string> GetParentOnboardingPath()
    {
        const string Failure = "Error while loading account enumerate.";
        var request = new AcResource.EnumerateRequest { Platform = AcResource.Platform.Mobile };
        var reply = await Call<AcResource.EnumerateResponse>("account_enumerate", request, Failure);
        // The path is relative; LoginRoutingService makes it a full address with GetCdnUrl.
        return (reply.ContentPaths ?? throw Missing("content_paths", Failure)).ParentOnboardingIntroVideo;
    }

    /// <summary>Forgets who is signed in, on this computer only.</summary>
    public void ClearData()
    {
        // The profiles and the token go first and the listeners hear of it last, so they never see
        // half of an account. No server is called; Logout does that before it comes here.
        ProfileModel.ClearProfileData();
        _identity.Token = "";
        State.ProfileUuids.Clear();
        State.ActionItems.Clear();
        State.AccountUuid = null;
        State.OwnerProfileUuid = null;
        State.UserToProductUuid = null;
        State.GroupUuid = null;
        State.AccountType = AcAccount.AccountType.DefaultAccountType;
        State.IsLegacyAccount = false;
        State.OnBoardingComplete = false;
        NotifyListeners();
    }

    /// <summary>
    /// Gives the exception back instead of throwing it, so that callers can write it after "??
    /// throw". It logs the failure itself, because the reply has already left Call and its catch.
    /// </summary>
    private static ApiException Missing(string part, string failure)
    {
        Log.Error(failure);
        return new ApiException($"The reply has no {part}.");
    }

    /// <summary>
    /// The account uuid is passed for both sides, since a change of profile stays within one
    /// account. From here on the analytics' user is the chosen profile.
    /// </summary>
    private void ProfileChangeHandler(string? fromProfileId, string toProfileId)
    {
        Analytics.SetUserId(toProfileId);
        Analytics.LogProfileChanged(AccountUuid, fromProfileId, AccountUuid, toProfileId, "change_profile");
    }

    /// <summary>
    /// Here the analytics' user is the account, not the new child; the child's id goes only into
    /// the event.
    /// </summary>
    private void ProfileCreateHandler(string profileId, int month, int year)
    {
        Analytics.SetUserId(AccountUuid);
        Analytics.LogProfileCreated("child", AccountUuid, profileId, month, year);
    }

    /// <summary>
    /// Gives the token, or null for a failure other than cancellation. The step that keeps the
    /// reply runs inside the try as well, so an exception from it also ends as null, even though
    /// the server accepted the login.
    /// </summary>
    private async Task<string?> TryLogin(AcAccount.LoginRequest request, string failure, Action<AcAccount.LoginResponse> keep)
    {
        try
        {
            var reply = await Call<AcAccount.LoginResponse>("account_login", request, failure);
            keep(reply);
            return reply.Token;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            return null;
        }
    }

    /// <summary>
    /// For calls that somebody waits for: it serialises the message and leaves isAsked at true.
    /// </summary>
    private Task<T> Call<T>(string endpoint, IMessage request, string failure) where T : IMessage<T>, new() =>
        Call<T>(endpoint, request.ToByteArray(), failure);

    /// <summary>
    /// The one way to the service. It adds the caller's failure text to the log and throws the same
    /// exception on, so callers can still read its error code, as LoginRoutingService does.
    /// Cancellation passes through without a log entry.
    /// </summary>
    private async Task<T> Call<T>(string endpoint, byte[] request, string failure, bool isAsked = true) where T : IMessage<T>, new()
    {
        try
        {
            // One flag decides both the request's arguments and whether it is critical, so a
            // refresh with isAsked false is neither asked for nor critical.
            return await _api.RequestProtobuf<T>(endpoint, request, RequestArgs.For(isAsked), isCritical: isAsked);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error($"{failure} {e.Message}");
            throw;
        }
    }
}
