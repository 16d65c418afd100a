using Kivo.Server.Rpc;

namespace Kivo.Server.Accounts;

internal sealed class SessionOperations
{
    public void AddTo(Operations operations)
    {
        operations.Serve<AcSession.ValidateRequest, AcSession.ValidateResponse>(Validate);
        operations.Serve<AcSession.ValidateAppVersionRequest, AcSession.ValidateAppVersionResponse>(
            (_, request) => new() { IsSupported = true, IsLatestVersion = true, AppVersion = request.AppVersion });
    }

    /// <summary>The login page hands its token over as the external one.</summary>
    private static AcSession.ValidateResponse Validate(Call call, AcSession.ValidateRequest request)
    {
        var token = new[] { request.Token, request.ExternalToken }.FirstOrDefault(token => call.FindAccount(token) is not null)
            ?? throw Refusal.UnknownSession();
        var account = Account.Find(call, call.FindAccount(token)!); // found a line above
        return new AcSession.ValidateResponse
        {
            Token = token,
            Session = new AcSession.SessionObj
            {
                AppSessionLastTimestamp = (int)call.Now.ToUnixTimeSeconds(),
                AccountUuid = account.Uuid,
                UserToProductUuid = account.ProductUuid,
                GroupUuid = account.GroupUuid,
                OwnerProfileUuid = Profile.OwnerOf(call, account.Uuid),
                ProfileUuids = { Profile.AllOf(call, account.Uuid, includeInactive: false) },
                GroupUuids = { account.GroupUuid },
                UsernameType = account.LoginKind,
            },
        };
    }
}
