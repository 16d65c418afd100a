using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>A table into which the rows of another file are laid. What only grows never gets less by it.</summary>
/// <param name="data">To which the table belongs.</param>
/// <param name="table">Its name.</param>
/// <param name="isBeside">The other file has gone on by itself, so its numbers may stand for something else.</param>
internal sealed class LaidTable(SqliteConnection data, string table, bool isBeside) : IDisposable
{
    private readonly SqliteTransaction _transaction = data.BeginTransaction();
    private SqliteCommand? _insert;

    /// <param name="row">Of the same table.</param>
    /// <param name="isNewer">What it says counts where both have it.</param>
    public void Lay(SqliteDataReader row, bool isNewer)
    {
        if (_insert is null)
        {
            _insert = data.CreateCommand();
            _insert.Transaction = _transaction;
            _insert.CommandText = TextFor([.. Enumerable.Range(0, row.FieldCount).Select(row.GetName)]);
        }

        _insert.Parameters.Clear();
        _insert.Parameters.AddWithValue("@is_newer", isNewer);
        _insert.Parameters.AddRange(Enumerable.Range(0, row.FieldCount).Select(i => new SqliteParameter($"@{row.GetName(i)}", row[i])));
        try
        {
            _insert.ExecuteNonQuery();
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CONSTRAINT or SQLitePCL.raw.SQLITE_MISMATCH)
        {
            // This row was damaged itself.
        }
    }

    public void Save() => _transaction.Commit();

    public void Dispose()
    {
        _insert?.Dispose();
        _transaction.Dispose();
    }

    private string TextFor(string[] columns)
    {
        var changing = columns.Where(static column => column is not ("number" or "uuid")).ToArray();
        var isSame = columns.Contains("uuid") ? "uuid = @uuid" : string.Join(" AND ", changing.Select(static column => $"{column} IS @{column}"));

        // A number is only a place in a list. Where another pet or child has it meanwhile, both stay.
        var isTaken = $"EXISTS (SELECT 1 FROM {table} WHERE number = @number AND NOT ({isSame}))";
        var number = isBeside ? "NULL" : $"CASE WHEN {isTaken} THEN NULL ELSE @number END";
        var values = columns.Select(column => column == "number" ? number : $"@{column}");
        var isWanted = table switch
        {
            "hamsters" => "NOT EXISTS (SELECT 1 FROM hamsters WHERE profile = @profile AND color = @color AND uuid <> @uuid)", // A child has one of each.
            _ when columns.Contains("number") && !columns.Contains("uuid") => $"NOT EXISTS (SELECT 1 FROM {table} WHERE {isSame})",
            _ => "true",
        };

        // Only one account can have a login. Its children aren't lost with it.
        var first = table == "accounts" ? "UPDATE accounts SET login = 'left ' || uuid WHERE login = @login AND uuid <> @uuid;" : "";
        return $"""
            {first}
            INSERT INTO {table} ({string.Join(", ", columns)}) SELECT {string.Join(", ", values)} WHERE {isWanted}
            ON CONFLICT DO UPDATE SET {string.Join(", ", changing.Select(column => $"{column} = {WhereBothHave(column)}"))}
            """;
    }

    private string WhereBothHave(string column) => (table, column) switch
    {
        ("results" or "free_play", "stars") or ("hamster_homes", "mazes" or "is_known") or ("tokens", "is_over") or ("starts", "until") =>
            $"max({column}, excluded.{column})",
        ("plays", "price") => "min(price, excluded.price)", // Tickets are given back once.
        ("plays", "reply") => "ifnull(excluded.reply, reply)",
        _ => $"iif(@is_newer, excluded.{column}, {column})",
    };
}
