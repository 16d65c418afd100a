using App.Account;
using App.Utilities;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.TCPopup.Scripts;

public sealed class TCPopupApi
{
    /// <summary>Tells the service without waiting. If that fails the terms simply come again.</summary>
    public void UpdateAccountAcceptTAndC() => Loop.Forget(Send());

    private static async Task Send()
    {
        var context = GlobalContext.Context;
        var request = new AcAccount.UpdateRequest
        {
            AccountUuid = context.Need<AccountModel>().AccountUuid ?? "",
            AccountDetails = new AcAccount.AccountDetails { IsTandcAccepted = true },
        };
        try
        {
            await context.Need<IApi>().RequestProtobuf<AcAccount.UpdateResponse>("account_update", request.ToByteArray());
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error($"Error updating IsTandcAccepted with current account ({e.Message})");
        }
    }
}
