using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>
/// The way that data have gone. Each start of the game leaves a random mark in them, and with it the editions that were counted
/// since. So of any two files can be said whether one has everything of the other, or whether both have gone on by themselves.
/// </summary>
internal sealed record Past
{
    private const int RememberedStarts = 100;

    /// <summary>In the place of a mark, for all that was counted before there were any.</summary>
    private const string Unmarked = "unmarked";

    private static readonly Past Unknown = new();

    public int Edition { get; private init; }

    public bool IsReadable => Starts.Count > 0;

    /// <summary>In their order. Empty where they can't be read.</summary>
    private IReadOnlyList<Start> Starts { get; init; } = [];

    private IReadOnlyList<LeftBehind> LeftBehind { get; init; } = [];

    private IReadOnlyList<string> Children { get; init; } = [];

    /// <summary>
    /// As if an older game, which leaves no marks, had gone on with these data, and not beside them.
    /// </summary>
    public Past Continued => Starts is [.., var last]
        ? this with { Starts = [.. Starts.SkipLast(1), last with { Until = Math.Max(last.Until, Edition) }] }
        : this;

    /// <param name="data">May be damaged, and of an older game.</param>
    /// <param name="uncounted">The edition of data that have none.</param>
    public static Past Of(SqliteConnection data, int uncounted = 0)
    {
        var edition = DataFile.EditionOf(data) is > 0 and var counted ? counted : uncounted;
        using var reader = new Data(data);
        try
        {
            var hasMarks = reader.First($"SELECT count(*) FROM sqlite_master WHERE name = 'starts'", static row => row.GetBoolean(0));
            // A start after which nobody played has changed nothing.
            var starts = hasMarks ? reader.All($"SELECT uuid, since, until FROM starts WHERE until > since ORDER BY number", ReadStart) : [];
            return new Past
            {
                Edition = edition,
                Starts = starts.Count > 0 ? starts : [new Start(Unmarked, 0, edition)],
                LeftBehind = hasMarks ? reader.All($"SELECT since, until, start FROM left_behind", ReadLeftBehind) : [],
                Children = reader.All($"SELECT uuid FROM profiles WHERE NOT is_owner", static row => row.GetString(0)),
            };
        }
        catch (SqliteException)
        {
            return Unknown with { Edition = edition };
        }
    }

    /// <summary>Of a copy, also where that can't be read any more: its name tells how new it is.</summary>
    public static Past OfCopy(string copy)
    {
        try
        {
            using var data = DataFile.Connect(copy, SqliteOpenMode.ReadOnly);
            return Of(data, GoodDays.EditionOf(copy));
        }
        catch (SqliteException)
        {
            return Unknown with { Edition = GoodDays.EditionOf(copy) };
        }
    }

    /// <summary>Whether these data have met everything of the others. Where the marks are lost, the higher edition has.</summary>
    public bool Knows(Past other)
    {
        if (Starts.Count == 0 || other.Starts.Count == 0)
        {
            return Edition >= other.Edition;
        }

        var last = other.Starts[^1];
        return (last.Uuid != Unmarked || IsSameFamily(other)) && Starts.Any(start => start.Uuid == last.Uuid && start.Until >= other.Edition);
    }

    /// <summary>Whether everything of the others is in these data.</summary>
    public bool Holds(Past other) => Knows(other) && !HasLeft(other);

    /// <summary>Whether the parents have decided against the others.</summary>
    public bool HasLeft(Past other) =>
        IsSameFamily(other) && LeftBehind.Any(stretch => stretch.Has(other.Starts.Count > 0 ? other.Starts[^1].Uuid : null, other.Edition));

    /// <summary>The edition up to which the others have gone the same way, as far as these data know. 0 where they never have.</summary>
    public int PartedFrom(Past other) => Starts.FirstOrDefault(start => !other.Knows(start)).Since;

    /// <summary>To be called at each start of the game, before anybody plays.</summary>
    public static void Begin(Data data, int edition)
    {
        data.Do($"DELETE FROM starts WHERE until = since");
        Mark(data, edition, edition);
    }

    /// <summary>Notes a start, and what the children have then: where two files have gone on, it tells what each has changed.</summary>
    public static void Mark(Data data, int since, int until)
    {
        data.Do($"INSERT INTO starts (uuid, since, until) SELECT {Unmarked}, 0, {since} WHERE NOT EXISTS (SELECT 1 FROM starts)");
        data.Do($"INSERT INTO starts (uuid, since, until) VALUES ({Guid.NewGuid().ToString()}, {since}, {until})");
        data.Do($"""
            INSERT OR REPLACE INTO children_then (profile, since, is_active, details, tickets, lesson, landing)
            SELECT uuid, {since}, is_active, details, tickets, lesson, landing FROM profiles
            WHERE NOT is_owner AND (is_active, details, tickets, lesson, landing) IS NOT (
                SELECT is_active, details, tickets, lesson, landing FROM children_then WHERE profile = uuid ORDER BY since DESC LIMIT 1)
            """);
        data.Do($"""
            DELETE FROM children_then WHERE since < (
                SELECT since FROM children_then AS later WHERE later.profile = children_then.profile ORDER BY since DESC LIMIT 1 OFFSET {RememberedStarts})
            """);
    }

    /// <summary>
    /// The parents go on from these older data. What they leave behind is known to them from now on, so that it doesn't come back.
    /// </summary>
    public void Leave(Data older, Past then)
    {
        foreach (var start in Continued.Starts)
        {
            var has = then.Continued.Starts.FirstOrDefault(known => known.Uuid == start.Uuid) is { Until: > 0 } known ? known.Until : start.Since;
            if (has < start.Until)
            {
                older.Do($"INSERT OR REPLACE INTO left_behind (since, until, start) VALUES ({has}, {start.Until}, {start.Uuid})");
            }

            older.Do($"""
                INSERT INTO starts (uuid, since, until) VALUES ({start.Uuid}, {start.Since}, {start.Until})
                ON CONFLICT DO UPDATE SET until = excluded.until
                """);
        }
    }

    /// <summary>To be called for data that have got everything of the others.</summary>
    public static void Join(SqliteConnection sum, IEnumerable<Past> others, int edition)
    {
        using var data = new Data(sum);
        foreach (var past in others.Where(static past => past.Starts.Count > 0))
        {
            data.Do($"UPDATE starts SET until = max(until, {past.Edition}) WHERE uuid = {past.Starts[^1].Uuid}");
        }

        Mark(data, edition - 1, edition);
    }

    /// <summary>What one way has left behind counts again where another one still has it.</summary>
    /// <param name="sum">Of all ways.</param>
    /// <param name="ways">How each of them ends.</param>
    public static void JoinLeftBehind(SqliteConnection sum, IReadOnlyList<Past> ways)
    {
        using var data = new Data(sum);
        data.Do($"DELETE FROM left_behind");
        var left = ways.SelectMany(static way => way.LeftBehind).Select(stretch => ways.Aggregate(stretch, static (rest, way) => way.WithoutOwn(rest)));
        foreach (var stretch in left.Where(static stretch => stretch.Since < stretch.Until))
        {
            data.Do($"INSERT OR REPLACE INTO left_behind (since, until, start) VALUES ({stretch.Since}, {stretch.Until}, {stretch.Start})");
        }
    }

    private static Start ReadStart(SqliteDataReader row) => new(row.GetString(0), row.GetInt32(1), row.GetInt32(2));

    private static LeftBehind ReadLeftBehind(SqliteDataReader row) => new(row.GetInt32(0), row.GetInt32(1), row.GetString(2));

    /// <summary>The rest of what others have left, which these data don't have either.</summary>
    private LeftBehind WithoutOwn(LeftBehind left)
    {
        var own = Starts.LastOrDefault(start => left.Has(start.Uuid, start.Until));
        return own.Until == 0 || LeftBehind.Any(stretch => stretch.Has(own.Uuid, own.Until)) ? left : left with { Since = own.Until };
    }

    private bool Knows(Start start) => Starts.Any(known => known.Uuid == start.Uuid && known.Until >= start.Until);

    /// <summary>Files without a child in common are of two families.</summary>
    private bool IsSameFamily(Past other) => Children.Count == 0 || other.Children.Count == 0 || Children.Intersect(other.Children).Any();

    private readonly record struct Start(string Uuid, int Since, int Until);
}
