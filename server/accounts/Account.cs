using Kivo.Server.Rpc;
using Kivo.Server.Store;

namespace Kivo.Server.Accounts;

internal sealed record Account(
    string Uuid, string ProductUuid, string GroupUuid, AcAccount.UsernameType LoginKind, AcAccount.AccountDetails Details)
{
    public const AcAccount.AccountType Kind = AcAccount.AccountType.FreeParent;

    /// <summary>The account of the session that calls.</summary>
    public static Account Of(Call call) => Find(call, call.Account);

    public static Account Find(Call call, string uuid) => call.Data.First(
        $"SELECT uuid, product_uuid, group_uuid, login_kind, details FROM accounts WHERE uuid = {uuid}",
        row => new Account(
            row.GetString(0),
            row.GetString(1),
            row.GetString(2),
            (AcAccount.UsernameType)row.GetInt32(3),
            Data.Read(AcAccount.AccountDetails.Parser, row, 4)))
        ?? throw Refusal.UnknownSession();
}
