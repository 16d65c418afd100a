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
    private readonly GoodDays _days;
    private readonly Reserve _reserve;
    private readonly Rescuer _rescuer;
    private readonly Action<string> _log;
    private readonly Lock _oneCall = new();

    private Database(SqliteConnection connection, GoodDays days, Reserve reserve, Rescuer rescuer, Action<string> log)
    {
        _connection = connection;
        _data = new Data(connection);
        (_days, _reserve, _rescuer, _log) = (days, reserve, rescuer, log);
    }

    /// <summary>What happened to the data, until the parents have said how to go on; null on all good days.</summary>
    public Rescue? Rescue { get; private set; }

    public static Database Open(string folder, TimeProvider clock, Action<string> log)
    {
        MakeFolder(folder);
        var reserve = new Reserve(folder);
        reserve.Fill();
        var (file, days) = (Path.Combine(folder, FileName), new GoodDays(folder, clock));
        var rescuer = new Rescuer(file, days, clock);
        rescuer.Finish();
        var connection = rescuer.AreMissing || DataFile.IsOlderThanItsLog(file) ? null : OpenNewest(file, days);
        if (connection is null)
        {
            rescuer.Replace();
            connection = DataFile.Open(file);
        }

        var database = new Database(connection, days, reserve, rescuer, log);
        if (rescuer.IsAsking)
        {
            log($"The data file was {(rescuer.OldData is { } old ? $"damaged, and is kept as {old}" : "gone")}. The game goes on with all that could be read.");
            var saved = database.Run(ChildThen.All);
            database.Rescue = new Rescue(rescuer.OldData, saved, [.. days.Look(ChildThen.All, saved)]);
        }

        return database;
    }

    public T Run<T>(Func<Data, T> call)
    {
        lock (_oneCall)
        {
            try
            {
                return Commit(call);
            }
            catch (SqliteException e) when (IsFull(e) && _reserve.Release())
            {
                _log("The disk is full. The room that was kept for saving is used up now.");
                return Commit(call);
            }
        }
    }

    /// <summary>Puts another day in the place of the data. What they were stays among the copies.</summary>
    public void GoOnFrom(GoodDay day)
    {
        lock (_oneCall)
        {
            _days.Keep(_connection, _rescuer.Asked);
            using var chosen = DataFile.Connect(":memory:");
            using (var copy = DataFile.Connect(day.Copy, SqliteOpenMode.ReadOnly))
            {
                copy.BackupDatabase(chosen);
            }

            DataFile.Upgrade(chosen);
            var (now, then) = (DataFile.EditionOf(_connection), DataFile.EditionOf(chosen) is > 0 and var edition ? edition : GoodDays.EditionOf(day.Copy));
            DataFile.Run(chosen, string.Create(CultureInfo.InvariantCulture, $"INSERT INTO left_behind (since, until) VALUES ({then}, {now})"));
            DataFile.SetEdition(chosen, now + 1);
            chosen.BackupDatabase(_connection);
            GoOn();
        }
    }

    /// <summary>With what was saved: nobody needs to be asked again.</summary>
    public void GoOn() => _rescuer.ForgetQuestion();

    /// <summary>Keeps the data as they are now for days on which they can't be read.</summary>
    public void KeepCopy()
    {
        try
        {
            lock (_oneCall)
            {
                // Through the open file: it may have been moved or deleted meanwhile.
                _days.Keep(_connection, _rescuer.Asked);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            _log($"There is no copy of today's data: {e.Message}");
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

    /// <summary>Null when the data are damaged, or older than one of their copies.</summary>
    private static SqliteConnection? OpenNewest(string file, GoodDays days)
    {
        // Looked at before the data, which another game may be changing.
        var newest = days.Newest;
        try
        {
            var connection = DataFile.Open(file);
            if (Count(connection, days) >= newest)
            {
                return connection;
            }

            connection.Dispose();
        }
        catch (InvalidDataException)
        {
            // All that can be read of it will be.
        }

        return null;
    }

    /// <summary>The edition of the data. Those of the first games get one.</summary>
    private static int Count(SqliteConnection connection, GoodDays days)
    {
        using var transaction = connection.BeginTransaction(deferred: false);
        if (DataFile.EditionOf(connection, transaction) == 0)
        {
            DataFile.SetEdition(connection, days.Uncounted, transaction);
        }

        transaction.Commit();
        return DataFile.EditionOf(connection);
    }

    private T Commit<T>(Func<Data, T> call)
    {
        // Writers of two games wait for each other here, not in the middle of a call.
        using var transaction = _connection.BeginTransaction(deferred: false);
        _data.Transaction = transaction;
        var before = _data.Changes;
        var result = call(_data);
        if (_data.Changes != before)
        {
            DataFile.SetEdition(_connection, DataFile.EditionOf(_connection, transaction) + 1, transaction);
        }

        transaction.Commit();
        return result;
    }

    private static bool IsFull(SqliteException e) => e.SqliteErrorCode is SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR;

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
}
