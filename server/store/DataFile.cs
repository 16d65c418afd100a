using System.Buffers.Binary;
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>Opens a file of the family's data and brings it up to date.</summary>
internal static class DataFile
{
    // Steps add to what is there, so an older game can go on with the file of a newer one. The step that first breaks this
    // raises the number.
    private const int Format = 1;

    private const string TableWithoutKey = """
        SELECT name FROM sqlite_master AS tables
        WHERE type = 'table' AND name NOT LIKE 'sqlite%' AND NOT EXISTS (SELECT 1 FROM pragma_table_info(tables.name) WHERE pk > 0)
        """;

    // SQLite counts on by itself in a key that is a single INTEGER.
    private const string CountedKey = """
        SELECT tables.name || '.' || key.name FROM sqlite_master AS tables, pragma_table_info(tables.name) AS key
        WHERE tables.type = 'table' AND key.pk = 1 AND upper(key.type) = 'INTEGER' AND key.name <> 'number'
        AND NOT EXISTS (SELECT 1 FROM pragma_table_info(tables.name) WHERE pk > 1)
        """;

    // Where the file itself keeps the number.
    private const int EditionAt = 68;

    /// <summary>Makes the file where there is none.</summary>
    /// <exception cref="NewerDataException">A newer game wrote it. Nothing in it was touched.</exception>
    /// <exception cref="InvalidDataException">It is damaged.</exception>
    public static SqliteConnection Open(string file)
    {
        if (File.Exists(file))
        {
            RefuseNewer(file);
        }

        var connection = Connect(file);
        try
        {
            // The library itself would look only every 150 ms whether another game is done writing.
            Run(connection, "PRAGMA busy_timeout = 5000; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
            if (!IsWhole(connection))
            {
                throw new InvalidDataException("The data file is damaged.");
            }

            Upgrade(connection);
            // Also where nothing is new: a disk that takes no writing has to be known before a child plays.
            Run(connection, $"PRAGMA user_version = {Format}");
            return connection;
        }
        catch (Exception e)
        {
            connection.Dispose();
            throw IsDamage(e) ? new InvalidDataException("The data file is damaged.", e) : e;
        }
    }

    public static SqliteConnection Connect(string file, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate)
    {
        var settings = new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false, DefaultTimeout = 5 };
        var connection = new SqliteConnection(settings.ToString());
        connection.Open();
        return connection;
    }

    public static bool IsDamage(Exception e) =>
        e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_CORRUPT };

    public static bool IsWhole(SqliteConnection connection) => (string?)Run(connection, "PRAGMA quick_check(1)") == "ok";

    public static object? Run(SqliteConnection connection, string sql, SqliteTransaction? transaction = null)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Transaction = transaction;
        return command.ExecuteScalar();
    }

    /// <summary>
    /// How new the data are: they count each call that changed something. The number stands on the first page, without which
    /// nothing else can be read. 0 in those of the first games.
    /// </summary>
    public static int EditionOf(SqliteConnection connection, SqliteTransaction? transaction = null) =>
        Convert.ToInt32(Run(connection, "PRAGMA application_id", transaction), CultureInfo.InvariantCulture);

    /// <summary>The same of a file that is not opened. 0 where it can't be read.</summary>
    public static int EditionIn(string file)
    {
        try
        {
            using var stream = File.OpenRead(file);
            var start = new byte[EditionAt + sizeof(int)];
            return stream.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) == start.Length && start.AsSpan().StartsWith("SQLite"u8)
                ? BinaryPrimitives.ReadInt32BigEndian(start.AsSpan(EditionAt))
                : 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return 0;
        }
    }

    /// <summary>
    /// Why a file can't be read from beginning to end: the disk may have lost a part of it. Null where it can.
    /// </summary>
    public static Exception? WhyUnreadable(string file)
    {
        try
        {
            // Another game may be writing.
            using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
            stream.CopyTo(Stream.Null);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return e;
        }
    }

    /// <summary>Whether an older file lies beside the log of a newer one.</summary>
    public static bool IsOlderThanItsLog(string file)
    {
        const int Header = 32;
        const int FrameHeader = 24;
        if (!File.Exists(file) || !File.Exists(file + "-wal"))
        {
            return false;
        }

        using var log = File.OpenRead(file + "-wal");
        var start = new byte[Header];
        if (log.ReadAtLeast(start, Header, throwOnEndOfStream: false) < Header)
        {
            return false;
        }

        // Each change writes the first page, too. The log begins where the file ended, or before.
        var pageSize = BinaryPrimitives.ReadUInt32BigEndian(start.AsSpan(8));
        var frame = new byte[FrameHeader + EditionAt + sizeof(int)];
        for (long at = Header; log.ReadAtLeast(frame, frame.Length, throwOnEndOfStream: false) == frame.Length; log.Position = at)
        {
            if (BinaryPrimitives.ReadUInt32BigEndian(frame) == 1)
            {
                return BinaryPrimitives.ReadInt32BigEndian(frame.AsSpan(FrameHeader + EditionAt)) > EditionIn(file) + 1;
            }

            at += FrameHeader + pageSize;
        }

        return false;
    }

    public static void SetEdition(SqliteConnection connection, int edition, SqliteTransaction? transaction = null) =>
        Run(connection, string.Create(CultureInfo.InvariantCulture, $"PRAGMA application_id = {edition}"), transaction);

    /// <summary>Takes the steps that the data don't have yet.</summary>
    public static void Upgrade(SqliteConnection connection)
    {
        Run(connection, "CREATE TABLE IF NOT EXISTS steps (name TEXT PRIMARY KEY) WITHOUT ROWID");
        if (!Steps.All.Except(StepsOf(connection)).Any())
        {
            return;
        }

        using var transaction = connection.BeginTransaction(deferred: false);
        // Another process may have upgraded the file while this one waited for its turn.
        var taken = StepsOf(connection, transaction);
        var isNew = taken.Count == 0 && FormatOf(connection, transaction) == 0;
        if (taken.Count == 0 && !isNew)
        {
            Steps.First.ToList().ForEach(Remember);
            taken = Steps.First;
        }

        foreach (var step in Steps.All.Except(taken))
        {
            Run(connection, Steps.Read(step), transaction);
            Remember(step);
        }

        if (isNew)
        {
            CheckKeys(connection, transaction); // In a family's file there may also be tables of a newer game.
        }

        Run(connection, $"PRAGMA user_version = {Format}", transaction);
        transaction.Commit();

        void Remember(string step) => Run(connection, $"INSERT INTO steps VALUES ('{step}')", transaction);
    }

    private static void CheckKeys(SqliteConnection connection, SqliteTransaction transaction)
    {
        if (Run(connection, TableWithoutKey, transaction) is { } table)
        {
            throw new InvalidOperationException(
                $"The table {table} has no PRIMARY KEY. Name one in the step that makes it: damaged data are put together again row by row, " +
                "and the key tells which rows are the same.");
        }

        if (Run(connection, CountedKey, transaction) is { } key)
        {
            throw new InvalidOperationException(
                $"The key {key} has to be called \"number\": data that have gone two ways count on by themselves, and where they are put " +
                "together again, only a \"number\" that stands for two things leaves both of them there.");
        }
    }

    // Looks without the right to write: even closing the file would change it otherwise.
    private static void RefuseNewer(string file)
    {
        try
        {
            using var connection = Connect(file, SqliteOpenMode.ReadOnly);
            if (FormatOf(connection) > Format)
            {
                throw new NewerDataException(file);
            }
        }
        catch (SqliteException)
        {
            // What is wrong with it shows when it is opened.
        }
    }

    private static IReadOnlyList<string> StepsOf(SqliteConnection connection, SqliteTransaction? transaction = null) =>
        $"{Run(connection, "SELECT group_concat(name) FROM steps", transaction)}".Split(',', StringSplitOptions.RemoveEmptyEntries);

    private static int FormatOf(SqliteConnection connection, SqliteTransaction? transaction = null) =>
        Convert.ToInt32(Run(connection, "PRAGMA user_version", transaction), CultureInfo.InvariantCulture);
}
