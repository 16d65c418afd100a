using Microsoft.Data.Sqlite;

namespace Kivo.Server.Store;

/// <summary>What of a child changes while it plays, besides all that it only gets more of.</summary>
internal sealed record ChildState(bool IsActive, PsProfile.ProfileDetails Details, int Tickets, string Lesson, int Landing)
{
    /// <summary>How many games it has played on the path.</summary>
    private int Played { get; init; }

    public static Dictionary<string, ChildState> Now(Data data)
    {
        var children = data.All(
            $"SELECT uuid, is_active, details, tickets, lesson, landing, (SELECT count(*) FROM results WHERE profile = uuid) FROM profiles WHERE NOT is_owner",
            static row => (Uuid: row.GetString(0), State: Read(row) with { Played = row.GetInt32(6) }));
        return children.ToDictionary(static child => child.Uuid, static child => child.State);
    }

    /// <summary>Null where nobody remembers.</summary>
    public static ChildState? Then(Data data, string child, int edition) => data.First(
        $"""
        SELECT profile, is_active, details, tickets, lesson, landing FROM children_then
        WHERE profile = {child} AND since <= {edition} ORDER BY since DESC LIMIT 1
        """,
        Read);

    public bool HasChangedSince(ChildState? then) => then is null || this with { Played = 0 } != then;

    /// <summary>Two files have gone on from what the child had then. What it was given or has spent in either of them counts.</summary>
    public ChildState With(ChildState other, ChildState? then)
    {
        if (then is null)
        {
            return other with { IsActive = IsActive && other.IsActive };
        }

        var details = Details.Clone();
        foreach (var field in PsProfile.ProfileDetails.Descriptor.Fields.InDeclarationOrder())
        {
            var theirs = field.Accessor.GetValue(other.Details);
            if (!Equals(theirs, field.Accessor.GetValue(then.Details)))
            {
                field.Accessor.SetValue(details, theirs);
            }
        }

        var (stayed, wentOn) = (IsWhere(then), !other.IsWhere(then));
        var place = wentOn && (stayed || other.Played >= Played) ? other : this;
        return place with
        {
            IsActive = other.IsActive == then.IsActive ? IsActive : other.IsActive,
            Details = details,
            Tickets = Math.Max(0, Tickets + other.Tickets - then.Tickets),
        };
    }

    public void Save(Data data, string child) => data.Do(
        $"UPDATE profiles SET is_active = {IsActive}, details = {Details}, tickets = {Tickets}, lesson = {Lesson}, landing = {Landing} WHERE uuid = {child}");

    private bool IsWhere(ChildState then) => (Lesson, Landing) == (then.Lesson, then.Landing);

    private static ChildState Read(SqliteDataReader row) =>
        new(row.GetBoolean(1), Data.Read(PsProfile.ProfileDetails.Parser, row, 2), row.GetInt32(3), row.GetString(4), row.GetInt32(5));
}
