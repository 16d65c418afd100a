using System.Globalization;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// Makes new data out of damaged ones: the copy of the last good day, and over it every row that can still be read. The damaged
/// ones leave their place only when the new ones are complete, so what breaks off is done anew at the next start.
/// </summary>
internal sealed class Rescuer(string file, GoodDays days, TimeProvider clock)
{
    private const string Lost = "lost";

    private readonly string _folder = Path.GetDirectoryName(file)!; // A file's name with its folder.

    /// <summary>New data that are complete, but not in their place yet.</summary>
    private string Complete => Path.Combine(_folder, "family-rescued.db");

    /// <summary>Stays until the parents have said how to go on: where the damaged data are kept, and the day of the copy.</summary>
    private string Question => Path.Combine(_folder, "question-to-parents");

    /// <summary>Without the data themselves. Null where there is nothing to ask.</summary>
    public Rescue? Asked
    {
        get
        {
            if (!File.Exists(Question))
            {
                return null;
            }

            var lines = File.ReadAllLines(Question);
            return new(
                lines.ElementAtOrDefault(0) is { Length: > 0 } kept ? Path.Combine(_folder, kept) : null,
                DateOnly.TryParseExact(lines.ElementAtOrDefault(1), "O", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) ? day : null,
                [],
                []);
        }
    }

    public void ForgetQuestion() => File.Delete(Question);

    /// <summary>Data that are gone or empty come back from their copy. Nothing happens where nobody ever played.</summary>
    public void ReplaceMissing()
    {
        if (File.Exists(Complete))
        {
            PutInPlace();
        }

        if (days.Copies.Count > 0 && (!File.Exists(file) || new FileInfo(file).Length == 0))
        {
            Replace();
        }
    }

    /// <param name="isOlder">The data can be read, but their last copy is newer.</param>
    public void Replace(bool isOlder = false)
    {
        var work = Path.Combine(_folder, "rescue");
        Delete(work);
        Directory.CreateDirectory(work);
        try
        {
            var saved = Path.Combine(work, "saved");
            var day = TakeCopy(saved);
            using (var data = DataFile.Open(saved))
            {
                if (File.Exists(file) && !isOlder)
                {
                    TakeRows(work, data);
                }

                // One file, without a log beside it.
                DataFile.Run(data, "PRAGMA journal_mode = DELETE");
            }

            var kept = File.Exists(file) ? $"family-damaged-{clock.GetLocalNow().ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture)}.db" : "";
            File.WriteAllLines(Question, [kept, day?.ToString("O", CultureInfo.InvariantCulture) ?? ""]);
            File.Move(saved, Complete, overwrite: true);
            PutInPlace();
        }
        finally
        {
            Delete(work);
        }
    }

    /// <summary>May have broken off anywhere before.</summary>
    private void PutInPlace()
    {
        // The newest changes may still stand in the log beside the file: they belong together.
        foreach (var ending in new[] { "", "-wal", "-shm" })
        {
            if (File.Exists(file + ending))
            {
                File.Move(file + ending, Asked?.DamagedFile is { } kept ? kept + ending : $"{file}-{Guid.NewGuid():N}", overwrite: false);
            }
        }

        File.Move(Complete, file);
    }

    private DateOnly? TakeCopy(string saved)
    {
        foreach (var copy in days.Copies)
        {
            try
            {
                File.Copy(copy, saved, overwrite: true);
                using var data = DataFile.Open(saved);
                return GoodDays.DayOf(copy);
            }
            catch (InvalidDataException)
            {
                File.Delete(saved);
            }
        }

        return null;
    }

    private static void Delete(string folder)
    {
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Works on a copy: looking at a file with a log changes it.</summary>
    private void TakeRows(string work, SqliteConnection data)
    {
        foreach (var ending in new[] { "", "-wal" }.Where(ending => File.Exists(file + ending)))
        {
            File.Copy(file + ending, Path.Combine(work, Lost + ending));
        }

        try
        {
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
