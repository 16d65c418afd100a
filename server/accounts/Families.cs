using Kivo.Server.Store;

namespace Kivo.Server.Accounts;

/// <summary>Makes one family of all who have played on one computer. Children behind a password stay there.</summary>
internal static class Families
{
    /// <summary>
    /// Gives a computer that has lost its name everybody who has played on it, as one family. Only who holds the service itself
    /// can ask for this.
    /// </summary>
    /// <returns>False where the computer knows its family, or nobody is there.</returns>
    public static bool GiveTo(Data data, string seed)
    {
        var login = AccountOperations.LoginName(seed, AcAccount.UsernameType.DeviceId);
        var children = ChildrenOfDevices(data);
        if (children.Exists(child => child.Login == login && child.HasPlayed) || children.TrueForAll(child => child.Login == login))
        {
            return false;
        }

        // Another program may have made children, too. They count only where nobody has played yet.
        var hasAnyPlayed = children.Exists(static child => child.HasPlayed);
        var family = children.First(child => child.HasPlayed == hasAnyPlayed && child.Login != login).Account;
        Move(data, children, family, child => child.Login == login || child.HasPlayed == hasAnyPlayed);

        // An account that was made meanwhile steps aside.
        data.Do($"UPDATE accounts SET login = 'left ' || uuid WHERE login = {login}");
        data.Do($"UPDATE accounts SET login = {login} WHERE uuid = {family}");
        return true;
    }

    /// <summary>
    /// Two files of data have become one, and each has an account of this computer. All whose children were on the path are one
    /// family now, whichever of them the game is signed in with.
    /// </summary>
    public static void Unite(Data data)
    {
        var children = ChildrenOfDevices(data);
        var accounts = children.Where(static child => child.WasOnPath || child.HasPlayed).Select(static child => child.Account).Distinct().ToList();
        if (accounts.Count < 2)
        {
            return;
        }

        Move(data, children, accounts[0], child => accounts.Contains(child.Account));
        foreach (var account in accounts.Skip(1))
        {
            data.Do($"UPDATE tokens SET account = {accounts[0]} WHERE account = {account}");
        }
    }

    private static void Move(Data data, List<Child> children, string family, Predicate<Child> comesAlong)
    {
        var faces = children.Where(child => child.Account == family).Select(static child => child.Details.Avatar).ToHashSet();
        foreach (var child in children.Where(child => child.Account != family && comesAlong(child)))
        {
            // Where somebody has this face already, the child gets one that is free.
            child.Details.Avatar = faces.Add(child.Details.Avatar) ? child.Details.Avatar : "";
            data.Do($"UPDATE profiles SET account = {family}, details = {child.Details} WHERE uuid = {child.Uuid}");
        }
    }

    private static List<Child> ChildrenOfDevices(Data data) => data.All(
        $"""
        SELECT profiles.uuid, account, login, profiles.uuid IN (SELECT profile FROM results UNION SELECT profile FROM plays),
            profiles.uuid IN (SELECT profile FROM at_play), profiles.details
        FROM profiles JOIN accounts ON accounts.uuid = account
        WHERE NOT is_owner AND login_kind = {(int)AcAccount.UsernameType.DeviceId} ORDER BY number
        """,
        static row => new Child(
            row.GetString(0), row.GetString(1), row.GetString(2), row.GetBoolean(3), row.GetBoolean(4), Data.Read(PsProfile.ProfileDetails.Parser, row, 5)));

    private sealed record Child(string Uuid, string Account, string Login, bool HasPlayed, bool WasOnPath, PsProfile.ProfileDetails Details);
}
