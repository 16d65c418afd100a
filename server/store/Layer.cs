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
            var old = new HashSet<string>();
            if (_isMixture)
            {
                Read($"old.{table}", key, row => old.Add(Print(row)));
            }

            using var transaction = data.BeginTransaction();
            using var insert = data.CreateCommand();
            insert.Transaction = transaction;
            Read($"main.{table}", key, row =>
            {
                if (old.Count == 0 || !old.Contains(Print(row)))
                {
                    Insert(insert, table, row);
                }
            });
            transaction.Commit();
        }
    }

    public void Dispose() => _connection.Dispose();

    private static bool IsUnreadable(Exception e) => DataFile.IsDamage(e) || e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_ERROR };

    private static string Print(SqliteDataReader row) => string.Join('\n', Enumerable.Range(0, row.FieldCount).Select(column => row[column] is byte[] bytes ? Convert.ToHexString(bytes) : $"{row[column]}"));

    /// <summary>All rows; where there is a hole, as far as they go from both ends.</summary>
    private void Read(string table, string key, Action<SqliteDataReader> take)
    {
        foreach (var order in new[] { key, key.Replace(",", " DESC,", StringComparison.Ordinal) + " DESC" })
        {
            try
            {
                using var question = _connection.CreateCommand();
                question.CommandText = $"SELECT * FROM {table} ORDER BY {order}";
                using var rows = question.ExecuteReader();
                while (rows.Read())
                {
                    take(rows);
                }

                return;
            }
            catch (SqliteException e) when (IsUnreadable(e))
            {
                // The rest can't be read, or the table is not there.
            }
        }
    }

    private static void Insert(SqliteCommand insert, string table, SqliteDataReader row)
    {
        var columns = Enumerable.Range(0, row.FieldCount).Select(row.GetName).ToArray();
        if (insert.CommandText.Length == 0)
        {
            insert.CommandText = $"INSERT OR REPLACE INTO {table} ({string.Join(", ", columns)}) VALUES ({string.Join(", ", columns.Select(column => ValueOf(column, columns, table)))})";
        }

        insert.Parameters.Clear();
        insert.Parameters.AddRange(columns.Select((column, i) => new SqliteParameter($"@{column}", row[i])));
        try
        {
            insert.ExecuteNonQuery();
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CONSTRAINT or SQLitePCL.raw.SQLITE_MISMATCH)
        {
            // This row was damaged itself.
        }
    }

    /// <summary>A number is only a place in a list. Where another pet or child has it meanwhile, both stay.</summary>
    private static string ValueOf(string column, string[] columns, string table) => column == "number" && columns.Contains("uuid")
        ? $"CASE WHEN EXISTS (SELECT 1 FROM {table} WHERE number = @number AND uuid <> @uuid) THEN NULL ELSE @number END"
        : $"@{column}";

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
