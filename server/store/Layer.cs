using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// A file out of which data are put together again: a copy, the data themselves, or some that were damaged. What it knows is
/// laid over what older ones know, row by row.
/// </summary>
internal sealed class Layer : IDisposable
{
    private readonly SqliteConnection _connection;
    private bool _isMixture;

    private Layer(SqliteConnection connection, int edition, bool isWhole) => (_connection, Edition, IsWhole) = (connection, edition, isWhole);

    public int Edition { get; }

    public bool IsWhole { get; }

    public IReadOnlyList<LeftBehind> LeftBehind => Store.LeftBehind.In(_connection);

    /// <param name="file">Is changed: looking at a file with a log does so.</param>
    /// <param name="uncounted">The edition of data that have none.</param>
    /// <returns>Null where nothing can be read.</returns>
    public static Layer? Open(string file, int uncounted)
    {
        if (new FileInfo(file).Length == 0)
        {
            return null;
        }

        try
        {
            return With(DataFile.Open(file), isWhole: true);
        }
        catch (Exception e) when (e is InvalidDataException || IsUnreadable(e))
        {
            var connection = DataFile.Connect(file);
            try
            {
                return With(connection, isWhole: false);
            }
            catch (SqliteException unreadable) when (IsUnreadable(unreadable))
            {
                connection.Dispose();
                return null;
            }
        }

        Layer With(SqliteConnection connection, bool isWhole) =>
            new(connection, DataFile.EditionOf(connection) is > 0 and var edition ? edition : uncounted, isWhole);
    }

    /// <summary>
    /// The file is older than its log, and stands alone in <paramref name="withoutLog"/>. What both say is old: only what the log
    /// has changed belongs to this layer.
    /// </summary>
    public void Subtract(string withoutLog)
    {
        try
        {
            using var attach = _connection.CreateCommand();
            attach.CommandText = "ATTACH @file AS old";
            attach.Parameters.AddWithValue("@file", withoutLog);
            attach.ExecuteNonQuery();
            _isMixture = DataFile.Run(_connection, "SELECT count(*) FROM old.sqlite_master") is not null;
        }
        catch (SqliteException e) when (IsUnreadable(e))
        {
            // The old part of it can't be read alone.
        }
    }

    public void CopyTo(string file)
    {
        using var copy = DataFile.Connect(file);
        _connection.BackupDatabase(copy);
    }

    public void LayOver(SqliteConnection data)
    {
        foreach (var table in Texts(data, "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT IN ('steps', 'replies') AND name NOT LIKE 'sqlite%'"))
        {
            var key = string.Join(", ", Texts(data, $"SELECT name FROM pragma_table_info('{table}') WHERE pk > 0 ORDER BY pk"));
            if (!TakeRows(data, table, key))
            {
                // There is a hole: as far as it goes from the other end.
                TakeRows(data, table, key.Replace(",", " DESC,", StringComparison.Ordinal) + " DESC");
            }
        }
    }

    public void Dispose() => _connection.Dispose();

    private static bool IsUnreadable(Exception e) => DataFile.IsDamage(e) || e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_ERROR };

    /// <returns>False where some of them can't be read.</returns>
    private bool TakeRows(SqliteConnection data, string table, string order)
    {
        using var transaction = data.BeginTransaction();
        var areAll = true;
        try
        {
            using var question = _connection.CreateCommand();
            question.CommandText = $"SELECT * FROM main.{table} {(_isMixture ? $"EXCEPT SELECT * FROM old.{table}" : "")} ORDER BY {order}";
            using var rows = question.ExecuteReader();
            var columns = Enumerable.Range(0, rows.FieldCount).Select(rows.GetName).ToArray();
            using var insert = data.CreateCommand();
            insert.Transaction = transaction;
            insert.CommandText = $"INSERT OR REPLACE INTO {table} ({string.Join(", ", columns)}) VALUES ({string.Join(", ", columns.Select(column => ValueOf(column, columns, table)))})";
            while (rows.Read())
            {
                insert.Parameters.Clear();
                insert.Parameters.AddRange(columns.Select((column, i) => new SqliteParameter($"@{column}", rows[i])));
                TryInsert(insert);
            }
        }
        catch (SqliteException e) when (IsUnreadable(e))
        {
            // The rest can't be read, or the table is not there.
            areAll = false;
        }

        transaction.Commit();
        return areAll;
    }

    /// <summary>A number is only a place in a list. Where another pet or child has it meanwhile, both stay.</summary>
    private static string ValueOf(string column, string[] columns, string table) => column == "number" && columns.Contains("uuid")
        ? $"CASE WHEN EXISTS (SELECT 1 FROM {table} WHERE number = @number AND uuid <> @uuid) THEN NULL ELSE @number END"
        : $"@{column}";

    private static void TryInsert(SqliteCommand insert)
    {
        try
        {
            insert.ExecuteNonQuery();
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CONSTRAINT or SQLitePCL.raw.SQLITE_MISMATCH)
        {
            // This row was damaged itself.
        }
    }

    private static List<string> Texts(SqliteConnection connection, string sql)
    {
        using var question = connection.CreateCommand();
        question.CommandText = sql;
        using var rows = question.ExecuteReader();
        var texts = new List<string>();
        while (rows.Read())
        {
            texts.Add(rows.GetString(0));
        }

        return texts;
    }
}
