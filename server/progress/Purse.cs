using Kivo.Server.Rpc;
using Kivo.Server.Store;

namespace Kivo.Server.Progress;

/// <summary>A child's tickets.</summary>
internal static class Purse
{
    public static int BalanceOf(Call call, string child) =>
        call.Data.First($"SELECT tickets FROM profiles WHERE uuid = {child}", row => row.GetInt32(0));

    public static PsTicketsTransaction.TransactionInfo Describe(Call call, string child, string transaction) =>
        new() { TransactionUuid = transaction, NewTicketTotal = BalanceOf(call, child) };

    /// <summary>Takes what a game costs, or all that is there.</summary>
    public static void Pay(Call call, string child, string play, int price)
    {
        var paid = Math.Min(price, BalanceOf(call, child));
        call.Data.Do($"UPDATE profiles SET tickets = tickets - {paid} WHERE uuid = {child}");
        call.Data.Do($"UPDATE plays SET price = price + {paid} WHERE uuid = {play}");
    }

    /// <summary>
    /// To be called when the service starts: the game that a child was in was closed, or the power went. Its tickets come back.
    /// </summary>
    /// <returns>How many tickets they were.</returns>
    public static int GiveBackUnplayed(Data data)
    {
        var unplayed = data.All(
            $"""
            SELECT uuid, profile, price FROM plays
            WHERE price > 0 AND reply IS NULL AND number = (SELECT max(number) FROM plays AS later WHERE later.profile = plays.profile)
            """,
            row => (Play: row.GetString(0), Child: row.GetString(1), Price: row.GetInt32(2)));
        foreach (var (play, child, price) in unplayed)
        {
            data.Do($"UPDATE profiles SET tickets = tickets + {price} WHERE uuid = {child}");
            data.Do($"UPDATE plays SET price = 0 WHERE uuid = {play}");
        }

        return unplayed.Sum(static play => play.Price);
    }
}
