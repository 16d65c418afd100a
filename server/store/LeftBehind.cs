using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// The parents went on from an earlier day. What was counted since then, until they chose, is in none of the later data, and
/// isn't to come back by itself.
/// </summary>
internal readonly record struct LeftBehind(int Since, int Until)
{
    public static IReadOnlyList<LeftBehind> In(SqliteConnection connection)
    {
        try
        {
            using var data = new Data(connection);
            return data.All($"SELECT since, until FROM left_behind", static row => new LeftBehind(row.GetInt32(0), row.GetInt32(1)));
        }
        catch (SqliteException)
        {
            return []; // Nobody knows any more.
        }
    }

    public bool Has(int edition) => edition > Since && edition <= Until;
}
