using System.Globalization;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// Makes new data out of damaged ones: the copy of the last good day, and over it every row that can still be read.
/// </summary>
internal sealed class Rescuer(string file, GoodDays days, TimeProvider clock)
{
    private const string Lost = "lost";

    /// <summary>A file that is gone comes back from its copy. Null where nobody ever played.</summary>
    public Rescue? ReplaceMissing() => !File.Exists(file) && TakeCopy() is { } day ? new(null, day, [], []) : null;

    public Rescue Replace()
    {
        var damaged = SetAside();
        var day = TakeCopy();
        using var data = DataFile.Open(file);
        TakeRows(damaged, data);
        return new(damaged, day, [], []);
    }

    private string SetAside()
    {
        var aside = Path.Combine(
            Path.GetDirectoryName(file)!, $"family-damaged-{clock.GetLocalNow().ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture)}.db");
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

    private DateOnly? TakeCopy()
    {
        foreach (var copy in days.Copies)
        {
            try
            {
                File.Copy(copy, file, overwrite: true);
                using var data = DataFile.Open(file);
                return GoodDays.DayOf(copy);
            }
            catch (InvalidDataException)
            {
                File.Delete(file);
            }
        }

        return null;
    }

    /// <summary>Works on a copy: looking at a file with a log changes it.</summary>
    private static void TakeRows(string damaged, SqliteConnection data)
    {
        var work = Directory.CreateTempSubdirectory("kivo").FullName;
        try
        {
            foreach (var ending in new[] { "", "-wal" }.Where(ending => File.Exists(damaged + ending)))
            {
                File.Copy(damaged + ending, Path.Combine(work, Lost + ending));
            }

            using var lost = DataFile.Connect(Path.Combine(work, Lost));
            DataFile.Run(data, "PRAGMA foreign_keys = OFF");
            foreach (var table in Texts(data, "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT IN ('steps', 'replies') AND name NOT LIKE 'sqlite%'"))
            {
                // From both ends, as far as there is no hole.
                var key = string.Join(", ", Texts(data, $"SELECT name FROM pragma_table_info('{table}') WHERE pk > 0 ORDER BY pk"));
                TakeRows(lost, data, table, key);
                TakeRows(lost, data, table, key.Replace(",", " DESC,", StringComparison.Ordinal) + " DESC");
            }

            BringBackAccounts(data);
        }
        catch (SqliteException e) when (DataFile.IsDamage(e))
        {
            // Not even its beginning can be read.
        }
        finally
        {
            Directory.Delete(work, recursive: true);
        }
    }

    private static void TakeRows(SqliteConnection lost, SqliteConnection data, string table, string order)
    {
        using var transaction = data.BeginTransaction();
        try
        {
            using var question = lost.CreateCommand();
            question.CommandText = $"SELECT * FROM {table} ORDER BY {order}";
            using var rows = question.ExecuteReader();
            using var insert = data.CreateCommand();
            insert.Transaction = transaction;
            var columns = Enumerable.Range(0, rows.FieldCount).ToArray();
            insert.CommandText = $"INSERT OR REPLACE INTO {table} ({string.Join(", ", columns.Select(rows.GetName))}) VALUES ({string.Join(", ", columns.Select(static column => $"@{column}"))})";
            while (rows.Read())
            {
                insert.Parameters.Clear();
                insert.Parameters.AddRange(columns.Select(column => new SqliteParameter($"@{column}", rows[column])));
                TryInsert(insert);
            }
        }
        catch (SqliteException e) when (DataFile.IsDamage(e) || e.SqliteErrorCode == SQLitePCL.raw.SQLITE_ERROR)
        {
            // The rest can't be read, or the table is not there.
        }

        transaction.Commit();
    }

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

    /// <summary>Children whose account was lost get one again. The computer on which they played finds it, as their only family.</summary>
    private static void BringBackAccounts(SqliteConnection data)
    {
        using var insert = data.CreateCommand();
        insert.CommandText = """
            INSERT INTO accounts (uuid, login, password, login_kind, product_uuid, group_uuid, details)
            SELECT DISTINCT account, 'lost ' || account, '', @kind, account, account, @details FROM profiles
            WHERE account NOT IN (SELECT uuid FROM accounts)
            """;
        insert.Parameters.AddWithValue("@kind", (int)AcAccount.UsernameType.DeviceId);
        insert.Parameters.AddWithValue("@details", new AcAccount.AccountDetails { IsOnboardingComplete = true }.ToByteArray());
        insert.ExecuteNonQuery();
    }

    private static List<string> Texts(SqliteConnection data, string sql)
    {
        using var question = data.CreateCommand();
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
