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
        FromDisc.AllowWriting(folder, isAlone: true);
        var reserve = new Reserve(folder);
        reserve.Fill();
        var (file, days) = (Path.Combine(folder, FileName), new GoodDays(folder, clock));
        var rescuer = new Rescuer(file, days, clock);
        days.TidyUp();
        rescuer.Finish();
        // Looked at before the data, which another game may be changing.
        var copies = days.Copies.Select(Past.OfCopy).ToList();
        var connection = rescuer.AreMissing || rescuer.HasForeignLog ? null : OpenWhole(file);
        if (connection is null)
        {
            rescuer.Replace();
            connection = DataFile.Open(file);
        }
        else
        {
            Count(connection, days);
            var past = Past.Of(connection);
            if (!copies.TrueForAll(copy => past.Knows(copy) || past.HasLeft(copy)))
            {
                rescuer.Complement(connection);
            }
        }

        var database = new Database(connection, days, reserve, rescuer, log);
        if (rescuer.IsAsking)
        {
            log(WhatHappened(rescuer));
            var saved = database.Run(ChildThen.All);
            var choices = days.Look(ChildThen.All, saved, rescuer.PutBack);
            database.Rescue = new Rescue(!rescuer.HasFound, rescuer.HasFound ? null : rescuer.OldData, saved, [.. choices]);
        }

        return database;
    }

    /// <param name="call">One transaction.</param>
    /// <param name="isQuestion">Its result counts, also when the disk has no room for what it has changed.</param>
    public T Run<T>(Func<Data, T> call, bool isQuestion = false)
    {
        lock (_oneCall)
        {
            try
            {
                return Commit(call, isQuestion);
            }
            catch (SqliteException e) when (IsFull(e) && _reserve.Release())
            {
                _log("The disk is full. The room that was kept for saving is used up now.");
                return Commit(call, isQuestion);
            }
        }
    }

    /// <summary>To be called before anybody plays.</summary>
    public void Begin()
    {
        lock (_oneCall)
        {
            using var transaction = _connection.BeginTransaction(deferred: false);
            _data.Transaction = transaction;
            Past.Begin(_data, DataFile.EditionOf(_connection, transaction));
            transaction.Commit();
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
            using (var data = new Data(chosen))
            {
                var (now, then) = (Past.Of(_connection), Past.Of(chosen, GoodDays.EditionOf(day.Copy)));
                now.Leave(data, then);
                DataFile.SetEdition(chosen, now.Edition + 1);
                Past.Mark(data, now.Edition, now.Edition + 1);
            }

            chosen.BackupDatabase(_connection);
            // As long as the choice stands only in the log, the file itself is what the parents leave behind. Should they regret it and put
            // that back, nobody could tell.
            DataFile.Run(_connection, "PRAGMA wal_checkpoint(TRUNCATE)");
            GoOn();
        }

        KeepCopy();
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

    private static string WhatHappened(Rescuer rescuer)
    {
        if (rescuer.HasFound)
        {
            return "The family has played with another file, too. The game goes on with all that is in either.";
        }

        var trouble = rescuer.OldData is { } old ? $"damaged, and is kept as {old}" : "gone";
        return $"The data file was {trouble}. The game goes on with all that could be read.";
    }

    /// <summary>Null when the data are damaged. All that can be read of them will be.</summary>
    private static SqliteConnection? OpenWhole(string file)
    {
        try
        {
            return DataFile.Open(file);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Gives the data of the first games an edition.</summary>
    private static void Count(SqliteConnection connection, GoodDays days)
    {
        using var transaction = connection.BeginTransaction(deferred: false);
        if (DataFile.EditionOf(connection, transaction) == 0)
        {
            DataFile.SetEdition(connection, days.Uncounted, transaction);
        }

        transaction.Commit();
    }

    private T Commit<T>(Func<Data, T> call, bool isQuestion)
    {
        // Writers of two games wait for each other here, not in the middle of a call.
        using var transaction = _connection.BeginTransaction(deferred: false);
        _data.Transaction = transaction;
        var before = _data.Changes;
        var result = call(_data);
        if (_data.Changes != before)
        {
            var edition = DataFile.EditionOf(_connection, transaction) + 1;
            DataFile.SetEdition(_connection, edition, transaction);
            _data.Do($"UPDATE starts SET until = {edition} WHERE number = (SELECT max(number) FROM starts)");
        }

        try
        {
            transaction.Commit();
        }
        catch (SqliteException e) when (isQuestion && IsFull(e))
        {
            // The room that is left belongs to what children win.
        }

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
