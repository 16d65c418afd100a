using Kivo.Server.Rpc;
using Kivo.Server.Store;

namespace Kivo.Server.Accounts;

/// <summary>
/// Gives each child the face by which it finds itself before it can read. It keeps it for good, and the face of one who is
/// hidden waits for it: no two of a family's first twelve children look the same.
/// </summary>
internal static class Faces
{
    /// <summary>The game draws so many.</summary>
    private const int Count = 12;

    /// <summary>As long as there were no more, a child's name chose one of these. The others come after them.</summary>
    private const int FirstCount = 6;

    /// <param name="call">By the family.</param>
    public static void Deal(Call call)
    {
        var children = call.Data.All(
            $"SELECT uuid, is_active, details FROM profiles WHERE account = {call.Account} AND NOT is_owner ORDER BY number",
            row => (Uuid: row.GetString(0), IsShown: row.GetBoolean(1), Details: Data.Read(PsProfile.ProfileDetails.Parser, row, 2)));
        var taken = children.Select(static child => child.Details.Avatar).Where(static face => face.Length > 0).ToHashSet();

        // Those who are hidden since before faces were kept take what is free when they come back: the others have theirs.
        foreach (var (uuid, _, details) in children.Where(static child => child.IsShown && child.Details.Avatar.Length == 0))
        {
            var own = uuid.Sum(static letter => letter) % FirstCount;
            var inTurn = Enumerable.Range(own, FirstCount).Select(static face => face % FirstCount).Concat(Enumerable.Range(FirstCount, Count - FirstCount));
            details.Avatar = $"{inTurn.Where(face => !taken.Contains($"{face}")).DefaultIfEmpty(own).First()}";
            taken.Add(details.Avatar);
            call.Data.Do($"UPDATE profiles SET details = {details} WHERE uuid = {uuid}");
        }
    }
}
