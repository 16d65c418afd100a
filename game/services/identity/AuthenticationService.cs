using App.Services.Identity;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.CoreServices.Identity;

/// <summary>Proves the session to the account service, and asks whether this version may still play.</summary>
public class AuthenticationService(IdentityModel identityModel)
{
    private const int APP_OUT_OF_DATE_CODE = 123118;
    private const string LoginType = "email";

    private static readonly RequestArgs HandledHere = RequestArgs.Usual with { HandlesRefusal = true };

    /// <summary>Account and user-to-product uuid.</summary>
    public event Action<string, string>? OnAuthenticationSuccess;

    public event Action? OnAuthenticationFailure;

    /// <summary>Account and user-to-product uuid, the kind of login, and whether the server accepted it.</summary>
    public event Action<string, string, string, bool>? OnLogAuthentication;

    /// <summary>Ends the session on the server. Set by whoever knows the account.</summary>
    public Func<Task> SignOut { get; set; } = static () => Task.CompletedTask;

    /// <summary>The last check of a session was refused because nobody knows it; other refusals may pass.</summary>
    public bool IsSessionUnknown { get; private set; }

    /// <summary>The family has signed in itself; this computer's own account is another one.</summary>
    public bool IsFamilyLogin { get; private set; }

    public string GetStoredToken() => identityModel.Token;

    public void StoreToken(string token) => identityModel.Token = token;

    /// <summary>Whether one of these sessions is the family's own already.</summary>
    public bool IsSignedInWith(params ReadOnlySpan<string> tokens) => GetStoredToken() is { Length: > 0 } own && tokens.Contains(own);

    public string GetStoredAccountSeed() => identityModel.AccountSeed;

    public void StoreAccountSeed(string seed) => identityModel.AccountSeed = seed;

    /// <summary>
    /// Without a session token the stored one is validated. A refusal keeps it; a lost connection fails the call.
    /// </summary>
    public async Task<(bool IsSuccess, string? AccountUuid)> AuthenticateSession(
        IApi api, string? internalAuthToken, string? sessionToken, string? externalAuthToken)
    {
        var request = new AcSession.ValidateRequest
        {
            Token = string.IsNullOrEmpty(sessionToken) ? identityModel.Token : sessionToken,
            ExternalToken = internalAuthToken ?? "",
            PartnerToken = externalAuthToken ?? "",
            DeviceId = identityModel.AccountSeed,
        };
        try
        {
            IsSessionUnknown = false;
            var reply = await api.RequestProtobuf<AcSession.ValidateResponse>("session_validate", request.ToByteArray(), HandledHere);
            var session = reply.Session ?? throw new ApiException("The valid session has no account.");
            identityModel.Token = reply.Token;
            IsFamilyLogin = session.UsernameType != AcAccount.UsernameType.DeviceId;
            OnAuthenticationSuccess?.Invoke(session.AccountUuid, session.UserToProductUuid);
            OnLogAuthentication?.Invoke(session.AccountUuid, session.UserToProductUuid, LoginType, true);
            return (true, session.AccountUuid);
        }
        catch (ApiException e)
        {
            Log.Exception(e);
            IsSessionUnknown = SessionRefusals.EndSession(e.ErrorCode);
            OnLogAuthentication?.Invoke("", "", LoginType, false);
            OnAuthenticationFailure?.Invoke();
            return (false, null);
        }
    }

    /// <summary>Whether a token opens a session, without any change to who plays here.</summary>
    public static async Task<bool> IsValid(IApi api, string? internalAuthToken, string sessionToken)
    {
        try
        {
            var request = new AcSession.ValidateRequest { Token = sessionToken, ExternalToken = internalAuthToken ?? "" };
            await api.RequestProtobuf<AcSession.ValidateResponse>("session_validate", request.ToByteArray(), HandledHere, token: "", isCritical: false);
            return true;
        }
        catch (ApiException)
        {
            return false;
        }
    }

    /// <summary>Only a clear answer of the server shuts a version out.</summary>
    public async Task<(bool IsSupported, string Version)> AuthenticateAppVersion(IApi api, string appVersion)
    {
        var request = new AcSession.ValidateAppVersionRequest { AppVersion = appVersion };
        try
        {
            var reply = await api.RequestProtobuf<AcSession.ValidateAppVersionResponse>("validate_app_version", request.ToByteArray());
            return (reply.IsSupported, reply.AppVersion);
        }
        catch (ApiException e)
        {
            Log.Error($"{e.ErrorCode}: {e.Message}");
            return (e.ErrorCode != APP_OUT_OF_DATE_CODE, "");
        }
    }
}
