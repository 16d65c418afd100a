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
            var version = Convert.ToInt32(Run(connection, "PRAGMA user_version"), CultureInfo.InvariantCulture);
            if (version > Tables.Steps.Length)
            {
                throw new UnreadableDataException("newer", "The data file was written by a newer version of the game.");
            }

            if ((string?)Run(connection, "PRAGMA quick_check(1)") != "ok")
            {
                throw new UnreadableDataException("damaged", "The data file is damaged.");
            }

            Upgrade(connection, version);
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

    private static void Upgrade(SqliteConnection connection, int version)
    {
        if (version == Tables.Steps.Length)
        {
            return;
        }

        using var transaction = connection.BeginTransaction(deferred: false);
        // Another process may have upgraded the file while this one waited for its turn.
        version = Convert.ToInt32(Run(connection, "PRAGMA user_version", transaction), CultureInfo.InvariantCulture);
        foreach (var step in Tables.Steps.Skip(version))
        {
            Run(connection, step, transaction);
        }

        Run(connection, $"PRAGMA user_version = {Tables.Steps.Length}", transaction);
        transaction.Commit();
    }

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
