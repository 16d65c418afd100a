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
    private const string Unfinished = ".new";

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
    /// <param name="putBack">The name of the copy that keeps what somebody has put in the place of the data. It comes first.</param>
    public IEnumerable<GoodDay> Look(Func<Data, IReadOnlyList<ChildThen>> read, IReadOnlyList<ChildThen> now, string? putBack)
    {
        var offered = new List<(DateOnly Day, IReadOnlyList<ChildThen> Children, Past Past)>();
        foreach (var copy in Copies.OrderByDescending(IsPutBack))
        {
            IReadOnlyList<ChildThen> children;
            Past past;
            try
            {
                using var connection = DataFile.Connect(copy, SqliteOpenMode.ReadOnly);
                using var data = new Data(connection);
                children = DataFile.IsWhole(connection) ? read(data) : [];
                past = Past.Of(connection, EditionOf(copy));
            }
            catch (SqliteException)
            {
                continue; // This one was damaged, too.
            }

            if (children.Count == 0 || DayOf(copy) is not { } day)
            {
                continue;
            }

            var isLikeNow = !IsPutBack(copy) && HaveSameStars(children, now);
            var isOffered = offered.Exists(later => later.Past.Holds(past) && (later.Day == day || HaveSameStars(later.Children, children)));
            if (!isLikeNow && !isOffered)
            {
                offered.Add((day, children, past));
                yield return new GoodDay(copy, IsPutBack(copy) ? null : day, children);
            }
        }

        bool IsPutBack(string copy) => Path.GetFileName(copy) == putBack;
    }

    /// <summary>Damaged data leave no copy.</summary>
    /// <param name="data">As they are now.</param>
    /// <param name="asked">Copies before this edition stay: the parents may still choose one.</param>
    /// <returns>The copy's name.</returns>
    public string? Keep(SqliteConnection data, int asked)
    {
        Directory.CreateDirectory(_folder);
        var now = Past.Of(data);
        var same = Copies.FirstOrDefault(copy => EditionOf(copy) == now.Edition && !IsOfAnotherWay(copy, now));
        if (same is not null && IsWhole(same, now.Edition))
        {
            return Path.GetFileName(same); // Nobody has played since.
        }

        var unfinished = Path.Combine(_folder, $"{Guid.NewGuid():N}{Unfinished}");
        try
        {
            Past past;
            using (var copy = DataFile.Connect(unfinished))
            {
                data.BackupDatabase(copy);
                // A copy is one file, without a log beside it.
                DataFile.Run(copy, "PRAGMA journal_mode = DELETE");
                if (!DataFile.IsWhole(copy))
                {
                    return null;
                }

                past = Past.Of(copy);
            }

            var kept = past.Edition == now.Edition && same is not null ? same : FreeName(past.Edition);
            File.Move(unfinished, kept, overwrite: true);
            LetGo(asked, past);
            return Path.GetFileName(kept);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    /// <summary>To be called at each start, also for what a game left that was killed while it made a copy.</summary>
    public void TidyUp()
    {
        FromDisc.AllowWriting(_folder);
        if (Directory.Exists(_folder))
        {
            Directory.GetFiles(_folder, $"*{Unfinished}*").ToList().ForEach(File.Delete);
        }
    }

    private static bool HaveSameStars(IReadOnlyList<ChildThen> one, IReadOnlyList<ChildThen> other) =>
        one.Select(static child => (child.Name, child.Stars)).SequenceEqual(other.Select(static child => (child.Name, child.Stars)));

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

    private static DateOnly? DayOf(string copy)
    {
        var date = Path.GetFileNameWithoutExtension(copy).Split('-', 2)[1];
        return DateOnly.TryParseExact(date, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) ? day : null;
    }

    private static bool IsOfAnotherWay(string copy, Past now) => Past.OfCopy(copy) is var past && !now.Knows(past) && !past.Knows(now);

    /// <summary>Two ways can have come equally far on one day. A further zero keeps them apart.</summary>
    private string FreeName(int edition)
    {
        var today = DateOnly.FromDateTime(clock.GetLocalNow().DateTime);
        var name = string.Create(CultureInfo.InvariantCulture, $"{edition:0000}-{today:yyyy-MM-dd}.db");
        while (File.Exists(Path.Combine(_folder, name)))
        {
            name = "0" + name;
        }

        return Path.Combine(_folder, name);
    }

    /// <summary>
    /// A copy goes only when the newest one has all that it holds, so the last one of each day is enough; and the one before, for an
    /// evening on which two files are damaged. The newest has nothing of what was left behind: how that was in the end stays.
    /// </summary>
    private void LetGo(int asked, Past newest)
    {
        var (days, leftBehind) = (new HashSet<DateOnly?>(), new List<Past>());
        foreach (var (place, copy) in Copies.Index())
        {
            var past = Past.OfCopy(copy);
            var isNeeded = true;
            if (newest.HasLeft(past))
            {
                isNeeded = leftBehind.Count < Kept && !leftBehind.Exists(later => later.Holds(past));
                leftBehind.Add(past);
            }
            else if (newest.Holds(past))
            {
                isNeeded = days.Add(DayOf(copy)) && days.Count <= Kept;
            }

            if (!isNeeded && place > 1 && EditionOf(copy) >= asked)
            {
                File.Delete(copy);
            }
        }
    }
}
