using Kivo.Server.Rpc;

namespace Kivo.Server.Progress;

/// <summary>A child's tickets.</summary>
internal static class Purse
{
    public static int BalanceOf(Call call, string child) =>
        call.Data.First($"SELECT tickets FROM profiles WHERE uuid = {child}", row => row.GetInt32(0));

    public static PsTicketsTransaction.TransactionInfo Describe(Call call, string child, string transaction) =>
        new() { TransactionUuid = transaction, NewTicketTotal = BalanceOf(call, child) };
}
