using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// Brings back children and accounts whose own rows are lost: what a child has won still names it, and a child its account.
/// </summary>
internal static class LostRows
{
    public static void BringBack(SqliteConnection connection)
    {
        using var data = new Data(connection);
        BringBackChildren(connection, data);
        BringBackAccounts(data);
    }

    /// <summary>
    /// As they were when the game was started last. Their last game says how many tickets they had. Without either, where they stand
    /// on the path follows from their stars, and their face is dealt anew.
    /// </summary>
    private static void BringBackChildren(SqliteConnection connection, Data data)
    {
        var tables = data.All(
            $"SELECT name FROM sqlite_master AS tables WHERE type = 'table' AND EXISTS (SELECT 1 FROM pragma_table_info(tables.name) WHERE name = 'profile')",
            static row => row.GetString(0));
        DataFile.Run(connection, $"CREATE TEMP VIEW named AS {string.Join(" UNION ", tables.Select(static table => $"SELECT profile FROM {table}"))}");
        var lost = data.All($"SELECT profile FROM named WHERE profile NOT IN (SELECT uuid FROM profiles)", static row => row.GetString(0));
        foreach (var child in lost)
        {
            var then = ChildState.Then(data, child, int.MaxValue);
            var tickets = data.First(
                $"SELECT reply FROM plays WHERE profile = {child} AND reply IS NOT NULL ORDER BY number DESC LIMIT 1",
                static row => Data.Read(PsActivitySession.EndResponse.Parser, row, 0).TicketsInfo?.TransactionInfo?.NewTicketTotal);
            var pets = data.First($"SELECT count(*) FROM pets WHERE profile = {child}", static row => row.GetInt32(0));
            var details = then?.Details ?? new PsProfile.ProfileDetails { HasCompletedLpFtue = true, HasCompletedPetParkFtue = pets > 0 };
            data.Do($"""
                INSERT INTO profiles (uuid, account, is_owner, is_active, details, tickets, lesson, created)
                SELECT {child}, coalesce(
                    (SELECT account FROM at_play WHERE profile = {child}),
                    (SELECT account FROM at_play LIMIT 1),
                    (SELECT uuid FROM accounts ORDER BY login_kind = {(int)AcAccount.UsernameType.DeviceId} DESC, rowid LIMIT 1),
                    {child}), 0, {then?.IsActive ?? true}, {details}, {Math.Max(tickets ?? then?.Tickets ?? 0, 0)}, '', 0
                """);
        }
    }

    /// <summary>The computer on which they played finds them.</summary>
    private static void BringBackAccounts(Data data)
    {
        var details = new AcAccount.AccountDetails { IsOnboardingComplete = true };
        data.Do($"""
            INSERT INTO accounts (uuid, login, password, login_kind, product_uuid, group_uuid, details)
            SELECT DISTINCT account, 'lost ' || account, '', {(int)AcAccount.UsernameType.DeviceId}, account, account, {details}
            FROM profiles WHERE account NOT IN (SELECT uuid FROM accounts)
            """);
    }
}
