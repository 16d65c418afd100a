using App.Account;
using App.Utilities;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.TCPopup.Scripts;

public sealed class TCPopupApi(IApi api, AccountModel account)
{
    /// <summary>Tells the service without waiting. If that fails the terms simply come again.</summary>
    public void UpdateAccountAcceptTAndC() => Loop.Forget(Send());

    private async Task Send()
    {
        var request = new AcAccount.UpdateRequest
        {
            AccountUuid = account.AccountUuid ?? "",
            AccountDetails = new AcAccount.AccountDetails { IsTandcAccepted = true },
        };
        try
        {
            await api.RequestProtobuf<AcAccount.UpdateResponse>("account_update", request.ToByteArray());
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error($"Error updating IsTandcAccepted with current account ({e.Message})");
        }
    }
}
