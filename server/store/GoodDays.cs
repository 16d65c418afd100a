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

    /// <summary>The newest first.</summary>
    public IReadOnlyList<string> Copies => Directory.Exists(_folder)
        ? [.. Directory.GetFiles(_folder, "*-*.db").OrderDescending(StringComparer.Ordinal)]
        : [];

    public static DateOnly? DayOf(string copy) =>
        DateOnly.TryParseExact(Path.GetFileNameWithoutExtension(copy).Split('-', 2)[1], "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) ? day : null;

    /// <summary>Takes the place of today's copy. Damaged data never do.</summary>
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
            }

            File.Move(unfinished, Path.Combine(_folder, NameOfToday()), overwrite: true);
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

    private string NameOfToday()
    {
        var today = DateOnly.FromDateTime(clock.GetLocalNow().DateTime);
        var newest = Copies.FirstOrDefault();
        var number = newest is not null && int.TryParse(Path.GetFileName(newest).Split('-')[0], out var last) ? last : 0;
        number += newest is not null && DayOf(newest) == today ? 0 : 1;
        return string.Create(CultureInfo.InvariantCulture, $"{number:0000}-{today:yyyy-MM-dd}.db");
    }
}
