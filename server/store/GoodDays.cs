using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// Copies of the family's data, one for each of the last days on which somebody played. They are counted, since a computer's
/// date can be wrong: "0012-2026-12-24.db".
/// </summary>
internal sealed class GoodDays(string dataFolder, TimeProvider clock)
{
    private const int Kept = 7;

    private readonly string _folder = Path.Combine(dataFolder, "good-days");
    private bool _beginsAnew;

    /// <summary>The newest first.</summary>
    public IReadOnlyList<string> Copies => Directory.Exists(_folder)
        ? [.. Directory.GetFiles(_folder, "*-*.db").OrderDescending(StringComparer.Ordinal)]
        : [];

    public static DateOnly? DayOf(string copy) =>
        DateOnly.TryParseExact(Path.GetFileNameWithoutExtension(copy).Split('-', 2)[1], "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) ? day : null;

    /// <summary>
    /// What can be chosen instead of the data, in which the children have <paramref name="now"/>. Days that differ in nothing are
    /// one; the oldest copy is left out, as the next one takes its place.
    /// </summary>
    public IEnumerable<GoodDay> Look(Func<Data, IReadOnlyList<ChildThen>> read, IReadOnlyList<ChildThen> now)
    {
        foreach (var copy in Copies.Take(Kept - 1))
        {
            IReadOnlyList<ChildThen> children;
            try
            {
                using var connection = DataFile.Connect(copy, SqliteOpenMode.ReadOnly);
                using var data = new Data(connection);
                children = DataFile.IsWhole(connection) ? read(data) : [];
            }
            catch (SqliteException)
            {
                continue; // This one was damaged, too.
            }

            if (children.Count > 0 && !children.SequenceEqual(now) && DayOf(copy) is { } day)
            {
                now = children;
                yield return new GoodDay(copy, day, children);
            }
        }
    }

    /// <summary>Whether somebody has put older data into the place of the family's.</summary>
    public bool KnowMoreThan(SqliteConnection data) => Copies.FirstOrDefault() is { } newest && HasMore(newest, data);

    /// <summary>Today's copy stays as it is, and gets another one beside it: nobody knows yet which of them is the right one.</summary>
    public void BeginAnew() => _beginsAnew = true;

    /// <summary>
    /// Takes the place of today's copy. Damaged data never do; and where a child has less than in that copy, both are kept.
    /// </summary>
    public void Keep(SqliteConnection data)
    {
        Directory.CreateDirectory(_folder);
        var unfinished = Path.Combine(_folder, $"{Guid.NewGuid():N}.new");
        try
        {
            using (var copy = DataFile.Connect(unfinished))
            {
                data.BackupDatabase(copy);
                // A copy is one file, without a log beside it.
                DataFile.Run(copy, "PRAGMA journal_mode = DELETE");
                if (!DataFile.IsWhole(copy))
                {
                    return;
                }

                _beginsAnew |= HasMore(Path.Combine(_folder, NameOfToday()), copy);
            }

            File.Move(unfinished, Path.Combine(_folder, NameOfToday()), overwrite: true);
            _beginsAnew = false;
            foreach (var old in Copies.Skip(Kept))
            {
                File.Delete(old);
            }
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    /// <summary>Whether a child has won something there that the data don't know.</summary>
    private static bool HasMore(string copy, SqliteConnection data)
    {
        if (!File.Exists(copy))
        {
            return false;
        }

        try
        {
            using var attach = data.CreateCommand();
            attach.CommandText = "ATTACH @file AS copy";
            attach.Parameters.AddWithValue("@file", copy);
            attach.ExecuteNonQuery();
            try
            {
                return DataFile.Run(
                    data,
                    """
                    SELECT 1 FROM copy.profiles WHERE uuid NOT IN (SELECT uuid FROM main.profiles)
                    UNION ALL
                    SELECT 1 FROM (SELECT profile, sum(stars) AS stars FROM copy.results GROUP BY profile) AS won
                    WHERE stars > (SELECT ifnull(sum(stars), 0) FROM main.results WHERE profile = won.profile)
                    LIMIT 1
                    """) is not null;
            }
            finally
            {
                DataFile.Run(data, "DETACH copy");
            }
        }
        catch (SqliteException)
        {
            return false; // The copy can't be read any more.
        }
    }

    private string NameOfToday()
    {
        var today = DateOnly.FromDateTime(clock.GetLocalNow().DateTime);
        var newest = Copies.FirstOrDefault();
        var number = newest is not null && int.TryParse(Path.GetFileName(newest).Split('-')[0], out var last) ? last : 0;
        number += newest is not null && DayOf(newest) == today && !_beginsAnew ? 0 : 1;
        return string.Create(CultureInfo.InvariantCulture, $"{number:0000}-{today:yyyy-MM-dd}.db");
    }
}
