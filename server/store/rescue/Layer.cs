using Kivo.Server.Progress;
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

    private Layer(SqliteConnection connection, Past past, bool isWhole) => (_connection, Past, IsWhole) = (connection, past, isWhole);

    public Past Past { get; }

    public bool IsWhole { get; }

    /// <summary>It lies in the place of the data. Whoever put it there has decided for it, also where it was left behind before.</summary>
    public bool IsInPlace { get; set; }

    public long Steps => (long)DataFile.Run(_connection, "SELECT count(*) FROM steps")!; // A count is never nothing.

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

        Layer With(SqliteConnection connection, bool isWhole) => new(connection, Past.Of(connection, uncounted), isWhole);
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

    /// <summary>Over data that have gone the same way, but not as far.</summary>
    public void LayOver(SqliteConnection data) => Lay(data, isBeside: false, static _ => true);

    /// <summary>
    /// Beside data that have gone on by themselves. What a child has won in either of them is there afterwards, and where they
    /// differ, what was changed since they parted is right.
    /// </summary>
    public void LayBeside(SqliteConnection data)
    {
        using var mine = new Data(data);
        using var theirs = new Data(_connection);
        // Afterwards nobody could tell in which game a child was last.
        Purse.GiveBackUnplayed(mine);
        Purse.GiveBackUnplayed(theirs);
        var past = Past.Of(data);
        var (here, there) = (past.PartedFrom(Past), Past.PartedFrom(past));
        var (memory, parted) = here > there ? (mine, here) : (theirs, there);
        var (childrenHere, childrenThere) = (ChildState.Now(mine), ChildState.Now(theirs));
        var joined = new Dictionary<string, ChildState>();
        var unchanged = new HashSet<string>();
        foreach (var child in childrenHere.Keys.Intersect(childrenThere.Keys))
        {
            var then = ChildState.Then(memory, child, parted);
            joined.Add(child, childrenHere[child].With(childrenThere[child], then));
            if (!childrenThere[child].HasChangedSince(then))
            {
                unchanged.Add(child);
            }
        }

        Lay(data, isBeside: true, child => !unchanged.Contains(child));
        foreach (var (child, state) in joined)
        {
            state.Save(mine, child);
        }
    }

    public void Dispose() => _connection.Dispose();

    private static bool IsUnreadable(Exception e) => DataFile.IsDamage(e) || e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_ERROR };

    private static string Print(SqliteDataReader row)
    {
        var values = Enumerable.Range(0, row.FieldCount).Select(column => row[column]);
        return string.Join('\n', values.Select(static value => value is byte[] bytes ? Convert.ToHexString(bytes) : $"{value}"));
    }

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
            catch (SqliteException e) when (DataFile.IsDamage(e) || (IsUnreadable(e) && (!IsWhole || _isMixture)))
            {
                // The rest can't be read, or the table isn't there. In a whole file, only a mistake of ours looks like that.
            }
        }
    }

    private void Lay(SqliteConnection data, bool isBeside, Func<string, bool> isNewer)
    {
        const string Tables = """
            SELECT name FROM sqlite_master
            WHERE type = 'table' AND name NOT IN ('steps', 'replies', 'left_behind') AND name NOT LIKE 'sqlite%'
            """;
        // Only another game's file lacks one and is whole. What a damaged one has shows when it is read.
        var tables = IsWhole ? Texts(data, Tables).Intersect(Texts(_connection, Tables)) : Texts(data, Tables);
        foreach (var table in tables)
        {
            var columns = Texts(data, $"SELECT name FROM pragma_table_info('{table}')");
            var key = string.Join(", ", Texts(data, $"SELECT name FROM pragma_table_info('{table}') WHERE pk > 0 ORDER BY pk"));
            if (key.Length == 0)
            {
                continue; // No game makes such a table. Another program's rows stay as they were copied.
            }

            var old = new HashSet<string>();
            if (_isMixture)
            {
                Read($"old.{table}", key, row => old.Add(Print(row)));
            }

            using var laid = new LaidTable(data, table, isBeside);
            Read($"main.{table}", key, row =>
            {
                if (old.Count == 0 || !old.Contains(Print(row)))
                {
                    laid.Lay(row, !columns.Contains("profile") || isNewer($"{row["profile"]}"));
                }
            });
            laid.Save();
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
