using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// Copies of the family's data, one for each of the last days on which somebody played. They are named after their edition,
/// since a computer's date can be wrong: "0312-2026-12-24.db".
/// </summary>
internal sealed class GoodDays(string dataFolder, TimeProvider clock)
{
    private const int Kept = 7;

    private readonly string _folder = Path.Combine(dataFolder, "good-days");

    /// <summary>The newest first.</summary>
    public IReadOnlyList<string> Copies => Directory.Exists(_folder)
        ? [.. Directory.GetFiles(_folder, "*-*.db").OrderByDescending(EditionOf).ThenByDescending(static copy => copy, StringComparer.Ordinal)]
        : [];

    /// <summary>Of the newest copy, also where that can't be read any more. 0 where there is none.</summary>
    public int Newest => Copies.Select(EditionOf).FirstOrDefault();

    /// <summary>Of data that have no edition yet. They are the newest, unless a copy has one already.</summary>
    public int Uncounted => Copies.Any(static copy => DataFile.EditionIn(copy) > 0) ? 0 : Newest + 1;

    /// <summary>By its name.</summary>
    public static int EditionOf(string copy) =>
        int.TryParse(Path.GetFileName(copy).Split('-')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var edition) ? edition : 0;

    /// <summary>
    /// What can be chosen instead of the data, in which the children have <paramref name="now"/>. Days with the same stars are
    /// one: where only tickets were spent, the older day would look like the better one, and cost a pet. Of each day its end is enough.
    /// </summary>
    public IEnumerable<GoodDay> Look(Func<Data, IReadOnlyList<ChildThen>> read, IReadOnlyList<ChildThen> now)
    {
        DateOnly? last = null;
        foreach (var copy in Copies)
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

            if (children.Count > 0 && !Stars(children).SequenceEqual(Stars(now)) && DayOf(copy) is { } day && day != last)
            {
                (now, last) = (children, day);
                yield return new GoodDay(copy, day, children);
            }
        }
    }

    /// <summary>Damaged data leave no copy.</summary>
    /// <param name="data">As they are now.</param>
    /// <param name="asked">Copies before this edition stay: the parents may still choose one.</param>
    public void Keep(SqliteConnection data, int asked)
    {
        Directory.CreateDirectory(_folder);
        var now = DataFile.EditionOf(data);
        var same = Copies.FirstOrDefault(copy => EditionOf(copy) == now);
        if (same is not null && IsWhole(same, now))
        {
            return; // Nobody has played since.
        }

        var unfinished = Path.Combine(_folder, $"{Guid.NewGuid():N}.new");
        try
        {
            int edition;
            IReadOnlyList<LeftBehind> leftBehind;
            using (var copy = DataFile.Connect(unfinished))
            {
                data.BackupDatabase(copy);
                // A copy is one file, without a log beside it.
                DataFile.Run(copy, "PRAGMA journal_mode = DELETE");
                if (!DataFile.IsWhole(copy))
                {
                    return;
                }

                (edition, leftBehind) = (DataFile.EditionOf(copy), LeftBehind.In(copy));
            }

            var today = DateOnly.FromDateTime(clock.GetLocalNow().DateTime);
            var name = string.Create(CultureInfo.InvariantCulture, $"{edition:0000}-{today:yyyy-MM-dd}.db");
            File.Move(unfinished, edition == now && same is not null ? same : Path.Combine(_folder, name), overwrite: true);
            LetGo(asked, leftBehind);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    private static IEnumerable<(string Name, int Stars)> Stars(IReadOnlyList<ChildThen> children) => children.Select(static child => (child.Name, child.Stars));

    private static bool IsWhole(string copy, int edition)
    {
        try
        {
            using var connection = DataFile.Connect(copy, SqliteOpenMode.ReadOnly);
            return DataFile.IsWhole(connection) && DataFile.EditionOf(connection) == edition;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    private static DateOnly? DayOf(string copy) =>
        DateOnly.TryParseExact(Path.GetFileNameWithoutExtension(copy).Split('-', 2)[1], "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) ? day : null;

    /// <summary>
    /// The newest copy has all that the others hold, so the last one of each day is enough; and the one before, for an
    /// evening on which two files are damaged. It has nothing of what was left behind: how that was in the end stays for good.
    /// </summary>
    private void LetGo(int asked, IReadOnlyList<LeftBehind> leftBehind)
    {
        var (kept, days) = (new HashSet<(LeftBehind End, DateOnly? Day)>(), 0);
        foreach (var (place, copy) in Copies.Index())
        {
            var edition = EditionOf(copy);
            var end = leftBehind.FirstOrDefault(stretch => stretch.Has(edition));
            var isNeeded = kept.Add((end, end == default ? DayOf(copy) : null)) && (end != default || ++days <= Kept);
            if (!isNeeded && place > 1 && edition >= asked)
            {
                File.Delete(copy);
            }
        }
    }
}
