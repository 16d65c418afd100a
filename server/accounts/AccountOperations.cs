using Google.Protobuf;
using Kivo.Server.Rpc;
using Kivo.Server.Store;

namespace Kivo.Server.Accounts;

/// <summary>Making, opening and changing a family's account.</summary>
internal sealed class AccountOperations(Func<bool> asksForTerms)
{
    private const int MostAccounts = 40;
    private const int MostNewAccounts = 20; // In an hour.
    private const int MostSessions = 50;
    private const int LongestName = 254; // of an e-mail address
    private const string TermsItem = "is_tandc_accepted";

    public void AddTo(Operations operations)
    {
        operations.Serve<AcAccount.CreateFreemiumAccountRequest, AcAccount.CreateFreemiumAccountResponse>(CreateForDevice);
        operations.Serve<AcAccount.CreateTestAccountRequest, AcAccount.CreateTestAccountResponse>(CreateWithPassword, ProveNew);
        operations.Serve<AcAccount.LoginRequest, AcAccount.LoginResponse>(Login, ProveStored);
        operations.Serve<AcAccount.LogoutRequest, AcAccount.LogoutResponse>(Logout);
        operations.Serve<AcAccount.GetRequest, AcAccount.GetResponse>(Get);
        operations.Serve<AcAccount.UpdateRequest, AcAccount.UpdateResponse>(Update);
        operations.Serve<AcAccount.CompleteOnboardingRequest, AcAccount.CompleteOnboardingResponse>(CompleteOnboarding);
    }

    /// <summary>Before <see cref="CreateWithPassword"/>.</summary>
    public static Task<string> ProveNew(Database database, string token, IMessage request) =>
        Secrets.HashPassword(((AcAccount.CreateTestAccountRequest)request).Password);

    /// <summary>Before <see cref="Login"/>: hashes what was typed as the account's own password once was.</summary>
    public static async Task<string> ProveStored(Database database, string token, IMessage request)
    {
        var (login, password) = request is AcAccount.LoginRequest { UsernameType: not AcAccount.UsernameType.DeviceId } given
            ? (LoginName(given.Username, given.UsernameType), given.Password)
            : ("", "");
        var stored = login.Length == 0 ? "" : database.Run(data => PasswordOf(data, login));
        return stored is { Length: > 0 } ? await Secrets.HashPassword(password, like: stored) : "";
    }

    private AcAccount.CreateFreemiumAccountResponse CreateForDevice(Call call, AcAccount.CreateFreemiumAccountRequest request)
    {
        var account = Create(call, request.Username, "", request.UsernameType);
        return new AcAccount.CreateFreemiumAccountResponse
        {
            AccountUuid = account.Uuid,
            UserToProductUuid = account.ProductUuid,
            GroupUuid = account.GroupUuid,
            OwnerProfileUuid = Profile.OwnerOf(call, account.Uuid),
            AccountType = Account.Kind,
            Token = OpenSession(call, account.Uuid),
        };
    }

    public AcAccount.CreateTestAccountResponse CreateWithPassword(Call call, AcAccount.CreateTestAccountRequest request)
    {
        if (request.Password.Length == 0)
        {
            throw new Refusal(400, "An account needs a password.");
        }

        var account = Create(call, request.Username, call.Proof, request.UsernameType);
        return new AcAccount.CreateTestAccountResponse
        {
            AccountUuid = account.Uuid,
            UserToProductUuid = account.ProductUuid,
            GroupUuid = account.GroupUuid,
            OwnerProfileUuid = Profile.OwnerOf(call, account.Uuid),
            AccountType = Account.Kind,
        };
    }

    public AcAccount.LoginResponse Login(Call call, AcAccount.LoginRequest request)
    {
        var login = LoginName(request.Username, request.UsernameType);
        var (uuid, password) = call.Data.First(
            $"SELECT uuid, password FROM accounts WHERE login = {login}",
            row => (row.GetString(0), row.GetString(1)));
        // Only the device itself knows its name: what is stored of it must not open the account as an e-mail address.
        var isRight = request.UsernameType == AcAccount.UsernameType.DeviceId
            ? password is ""
            : password is { Length: > 0 } && Secrets.AreSame(call.Proof, password);
        if (uuid is null || !isRight)
        {
            throw Refusal.UnknownLogin();
        }

        var account = Account.Find(call, uuid);
        return new AcAccount.LoginResponse
        {
            Token = OpenSession(call, uuid),
            AccountUuid = uuid,
            GroupUuid = account.GroupUuid,
            UserToProductUuid = account.ProductUuid,
            GroupUuids = { account.GroupUuid },
            ProfileUuids = { Profile.AllOf(call, uuid, includeInactive: false) },
        };
    }

    /// <summary>Succeeds for any token: the game also logs out after its session was refused.</summary>
    private static AcAccount.LogoutResponse Logout(Call call, AcAccount.LogoutRequest request)
    {
        call.Data.Do($"UPDATE tokens SET is_over = 1 WHERE hash = {Secrets.Hash(call.Token)}");
        return new AcAccount.LogoutResponse();
    }

    private AcAccount.GetResponse Get(Call call, AcAccount.GetRequest request)
    {
        var account = Account.Of(call);
        var reply = new AcAccount.GetResponse
        {
            AccountUuid = account.Uuid,
            UserToProductUuid = account.ProductUuid,
            GroupUuid = account.GroupUuid,
            OwnerProfileUuid = Profile.OwnerOf(call, account.Uuid),
            AccountType = Account.Kind,
            AccountDetails = account.Details,
            ProfileUuids = { Profile.AllOf(call, account.Uuid, request.IncludeInactiveProfiles) },
            GroupUuids = { account.GroupUuid },
        };
        if (!account.Details.IsTandcAccepted && asksForTerms())
        {
            reply.ActionItems.Add(new AcAccount.ActionItem { Key = TermsItem });
        }

        return reply;
    }

    private static AcAccount.UpdateResponse Update(Call call, AcAccount.UpdateRequest request)
    {
        var account = Account.Of(call);
        SetFlags(call, account, request.AccountDetails);
        return new AcAccount.UpdateResponse
        {
            AccountUuid = account.Uuid,
            UserToProductUuid = account.ProductUuid,
            GroupUuid = account.GroupUuid,
            OwnerProfileUuid = Profile.OwnerOf(call, account.Uuid),
            AccountType = Account.Kind,
            AccountDetails = account.Details,
            GroupUuids = { account.GroupUuid },
        };
    }

    private static AcAccount.CompleteOnboardingResponse CompleteOnboarding(Call call, AcAccount.CompleteOnboardingRequest request)
    {
        var account = Account.Of(call);
        SetFlags(call, account, new AcAccount.AccountDetails { IsOnboardingComplete = true });
        return new AcAccount.CompleteOnboardingResponse { AccountUuid = account.Uuid, AccountDetails = account.Details };
    }

    /// <summary>A request names only the flags it sets, so the others stay.</summary>
    private static void SetFlags(Call call, Account account, AcAccount.AccountDetails? flags)
    {
        account.Details.MergeFrom(flags);
        call.Data.Do($"UPDATE accounts SET details = {account.Details} WHERE uuid = {account.Uuid}");
    }

    private static string? PasswordOf(Data data, string login) =>
        data.First($"SELECT password FROM accounts WHERE login = {login}", row => row.GetString(0));

    private static Account Create(Call call, string name, string hash, AcAccount.UsernameType kind)
    {
        if (string.IsNullOrWhiteSpace(name))
        {
            throw new Refusal(400, "An account needs a name.");
        }

        if (name.Length > LongestName)
        {
            throw new Refusal(400, $"A name has up to {LongestName} letters.");
        }

        // The game makes one for a computer. Whoever makes more of them only fills the disk.
        var sinceAnHour = call.Now.AddHours(-1).ToUnixTimeSeconds();
        var (all, recent) = call.Data.First(
            $"SELECT count(*), ifnull(sum(created > {sinceAnHour}), 0) FROM profiles WHERE is_owner",
            static row => (row.GetInt32(0), row.GetInt32(1)));
        if (all >= MostAccounts || recent >= MostNewAccounts)
        {
            throw Refusal.TooMuch("There are many new accounts already.");
        }

        var login = LoginName(name, kind);
        if (call.Data.First($"SELECT uuid FROM accounts WHERE login = {login}", row => row.GetString(0)) is not null)
        {
            throw Refusal.AccountExists();
        }

        var uuid = NewId();
        call.Data.Do($"""
            INSERT INTO accounts (uuid, login, password, login_kind, product_uuid, group_uuid, details)
            VALUES ({uuid}, {login}, {hash}, {(int)kind}, {NewId()}, {NewId()}, {new AcAccount.AccountDetails()})
            """);
        Profile.Add(call, uuid, new PsProfile.ProfileDetails(), isOwner: true, tickets: 0, lesson: "");
        return Account.Find(call, uuid);
    }

    /// <summary>A device's name is its only secret, so it is kept as carefully as a token.</summary>
    public static string LoginName(string name, AcAccount.UsernameType kind) => kind == AcAccount.UsernameType.DeviceId
        ? Secrets.Hash(name)
        : name.Trim().ToLowerInvariant();

    private static string OpenSession(Call call, string account)
    {
        var token = Secrets.NewToken();
        call.Data.Do($"""
            DELETE FROM tokens WHERE account = {account}
            AND rowid NOT IN (SELECT rowid FROM tokens WHERE account = {account} ORDER BY rowid DESC LIMIT {MostSessions - 1})
            """);
        call.Data.Do($"INSERT INTO tokens (hash, account) VALUES ({Secrets.Hash(token)}, {account})");
        return token;
    }

    private static string NewId() => Guid.NewGuid().ToString();
}
