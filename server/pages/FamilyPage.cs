using System.Net;
using Kivo.Server.Store;
using Microsoft.AspNetCore.Http;

namespace Kivo.Server.Pages;

/// <summary>
/// The page for parents, with their children. One who doesn't play any more can be taken from the bench, and comes back with
/// everything it had.
/// </summary>
internal sealed class FamilyPage(ParentKeys keys, Database database)
{
    public const string Address = "/parents";

    /// <summary>The part of its address that says whose page it is.</summary>
    public const string Key = "key";

    public byte[] Answer(HttpRequest request, WebPages pages)
    {
        var key = request.Query[Key].ToString();
        var account = keys.AccountOf(key);
        var (hidden, shown) = (request.Query["hide"].ToString(), request.Query["show"].ToString());
        if (account is not null && hidden.Length + shown.Length > 0)
        {
            database.Run(data =>
            {
                Change(data, account, hidden, shown);
                return true;
            });
            // The address of a change must not stay: whoever comes back to it, or loads it again, would change it again.
            request.HttpContext.Response.Redirect($"{Address}?{Key}={key}");
            return [];
        }

        return pages.Fill("_parents", "children", account is null ? "" : Describe(pages, account, key), key);
    }

    private string Describe(WebPages pages, string account, string key) => database.Run(data =>
    {
        var children = data.All(
            $"SELECT uuid, is_active, details FROM profiles WHERE account = {account} AND NOT is_owner ORDER BY number",
            row => (Uuid: row.GetString(0), IsShown: row.GetBoolean(1), Data.Read(PsProfile.ProfileDetails.Parser, row, 2).FirstName));

        // The last one stays, so nothing offers to hide it.
        var hasOthers = children.Count(static child => child.IsShown) > 1;
        return string.Concat(children.Where(child => hasOthers || !child.IsShown).Select(child => pages.Read(child.IsShown ? "_child" : "_hidden-child")
            .Replace("{{name}}", WebUtility.HtmlEncode(child.FirstName), StringComparison.Ordinal)
            .Replace("{{link}}", $"{Address}?{Key}={key}&amp;{(child.IsShown ? "hide" : "show")}={child.Uuid}", StringComparison.Ordinal)));
    });

    /// <summary>Somebody always stays on the bench.</summary>
    private static void Change(Data data, string account, string hidden, string shown)
    {
        data.Do($"UPDATE profiles SET is_active = 1 WHERE uuid = {shown} AND account = {account}");
        data.Do($"""
            UPDATE profiles SET is_active = 0 WHERE uuid = {hidden} AND account = {account} AND NOT is_owner
            AND (SELECT count(*) FROM profiles WHERE account = {account} AND is_active AND NOT is_owner) > 1
            """);
    }
}
