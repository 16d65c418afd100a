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
        rescuer.ReplaceMissing();
        SqliteConnection connection;
        try
        {
            connection = DataFile.Open(file);
            if (days.KnowMoreThan(connection))
            {
                connection.Dispose();
                rescuer.Replace(isOlder: true);
                connection = DataFile.Open(file);
            }
        }
        catch (InvalidDataException)
        {
            rescuer.Replace();
            connection = DataFile.Open(file);
        }

        var database = new Database(connection, days, reserve, rescuer, log);
        if (rescuer.Asked is { } rescue)
        {
            log($"The data file was {(rescue.DamagedFile is { } damaged ? $"damaged, and is kept as {damaged}" : "gone")}. The game goes on with "
                + (rescue.Day is { } day ? $"the copy of {day:yyyy-MM-dd} and what could be read." : "what could be read."));
            var saved = database.Run(ChildThen.All);
            database.Rescue = rescue with { Saved = saved, Days = [.. days.Look(ChildThen.All, saved)] };
            days.BeginAnew();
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
            using var chosen = DataFile.Connect(day.Copy, SqliteOpenMode.ReadOnly);
            _days.Keep(_connection);
            _days.BeginAnew();
            chosen.BackupDatabase(_connection);
            DataFile.Upgrade(_connection);
            // Otherwise the next start would take the chosen day for old data.
            _days.Keep(_connection);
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
                _days.Keep(_connection);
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

    private T Commit<T>(Func<Data, T> call)
    {
        // Writers of two games wait for each other here, not in the middle of a call.
        using var transaction = _connection.BeginTransaction(deferred: false);
        _data.Transaction = transaction;
        var result = call(_data);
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
