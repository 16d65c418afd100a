using Kivo.Server.Store;

namespace Kivo.Server;

/// <summary>How much a child had won at some time, so that its parents know which day is the right one.</summary>
public sealed record ChildThen(string Name, int Stars, int Tickets)
{
    internal static IReadOnlyList<ChildThen> All(Data data) => data.All(
        $"""
        SELECT details, (SELECT ifnull(sum(stars), 0) FROM results WHERE profile = profiles.uuid), tickets
        FROM profiles WHERE NOT is_owner ORDER BY number
        """,
        row => new ChildThen(Data.Read(PsProfile.ProfileDetails.Parser, row, 0).FirstName, row.GetInt32(1), row.GetInt32(2)));
}
