using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// The family's data in one SQLite file. Every call of the game is one transaction: what was answered is on
/// the disk, what failed left nothing behind.
/// </summary>
internal sealed class Database : IDisposable
{
    private const string FileName = "family.db";

    // Steps add to what is there, so an older game can go on with the file of a newer one. The step that first breaks this
    // raises the number.
    private const int Format = 1;

    private readonly SqliteConnection _connection;
    private readonly Data _data;
    private readonly Lock _oneCall = new();

    private Database(SqliteConnection connection)
    {
        _connection = connection;
        _data = new Data(connection);
    }

    public static Database Open(string folder, TimeProvider clock, Action<string> log)
    {
        MakeFolder(folder);
        var file = Path.Combine(folder, FileName);
        try
        {
            return OpenFile(file);
        }
        catch (UnreadableDataException e)
        {
            var aside = SetAside(file, e.Kind, clock.GetLocalNow());
            log($"{e.Message} It was kept as {aside}, and a new one was begun.");
            return OpenFile(file);
        }
    }

    public T Run<T>(Func<Data, T> call)
    {
        lock (_oneCall)
        {
            // Writers of two games wait for each other here, not in the middle of a call.
            using var transaction = _connection.BeginTransaction(deferred: false);
            _data.Transaction = transaction;
            var result = call(_data);
            transaction.Commit();
            return result;
        }
    }

    public void Dispose()
    {
        lock (_oneCall)
        {
            _data.Dispose();
            _connection.Dispose();
        }
    }

    /// <summary>Children's names are nobody else's business on a shared computer.</summary>
    private static void MakeFolder(string folder)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(folder);
        }
        else
        {
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
    }

    private static Database OpenFile(string file)
    {
        var connection = new SqliteConnection($"Data Source={file};Pooling=False;Default Timeout=5");
        try
        {
            connection.Open();
            // The library itself would look only every 150 ms whether another game is done writing.
            Run(connection, "PRAGMA busy_timeout = 5000; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
            if (FormatOf(connection) > Format)
            {
                throw new UnreadableDataException("newer", "The data file was written by a newer version of the game.");
            }

            if ((string?)Run(connection, "PRAGMA quick_check(1)") != "ok")
            {
                throw new UnreadableDataException("damaged", "The data file is damaged.");
            }

            Upgrade(connection);
            return new Database(connection);
        }
        catch (Exception e)
        {
            connection.Dispose();
            if (e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_CORRUPT })
            {
                throw new UnreadableDataException("damaged", "The data file is damaged.");
            }

            throw;
        }
    }

    private static void Upgrade(SqliteConnection connection)
    {
        Run(connection, "CREATE TABLE IF NOT EXISTS steps (name TEXT PRIMARY KEY) WITHOUT ROWID");
        if (!Steps.All.Except(StepsOf(connection)).Any())
        {
            return;
        }

        using var transaction = connection.BeginTransaction(deferred: false);
        // Another process may have upgraded the file while this one waited for its turn.
        var taken = StepsOf(connection, transaction);
        if (taken.Count == 0 && FormatOf(connection, transaction) > 0)
        {
            Steps.First.ToList().ForEach(Remember);
            taken = Steps.First;
        }

        foreach (var step in Steps.All.Except(taken))
        {
            Run(connection, Steps.Read(step), transaction);
            Remember(step);
        }

        Run(connection, $"PRAGMA user_version = {Format}", transaction);
        transaction.Commit();

        void Remember(string step) => Run(connection, $"INSERT INTO steps VALUES ('{step}')", transaction);
    }

    private static IReadOnlyList<string> StepsOf(SqliteConnection connection, SqliteTransaction? transaction = null) =>
        $"{Run(connection, "SELECT group_concat(name) FROM steps", transaction)}".Split(',', StringSplitOptions.RemoveEmptyEntries);

    private static int FormatOf(SqliteConnection connection, SqliteTransaction? transaction = null) =>
        Convert.ToInt32(Run(connection, "PRAGMA user_version", transaction), CultureInfo.InvariantCulture);

    private static object? Run(SqliteConnection connection, string sql, SqliteTransaction? transaction = null)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Transaction = transaction;
        return command.ExecuteScalar();
    }

    private static string SetAside(string file, string kind, DateTimeOffset now)
    {
        var aside = Path.Combine(
            Path.GetDirectoryName(file)!,
            $"family-{kind}-{now.ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture)}.db");
        // The newest changes may still stand in the log beside the file: they belong together.
        foreach (var ending in new[] { "", "-wal", "-shm" })
        {
            if (File.Exists(file + ending))
            {
                File.Move(file + ending, aside + ending, overwrite: false);
            }
        }

        return aside;
    }

    private sealed class UnreadableDataException(string kind, string message) : Exception(message)
    {
        public string Kind => kind;
    }
}
