using Kivo.Server.Rpc;
using Kivo.Server.Store;

namespace Kivo.Server.Accounts;

/// <summary>One person of a family. The first is the parent who owns the account.</summary>
internal sealed record Profile(
    string Uuid, string Group, bool IsOwner, bool IsActive, PsProfile.ProfileDetails Details, int Tickets, string Lesson, string Created)
{
    /// <summary>Refuses a profile of another family.</summary>
    public static Profile Of(Call call, string uuid) => Find(call, uuid) ?? throw Refusal.UnknownProfile();

    public static Profile? Find(Call call, string uuid) => call.FindAccount(call.Token) is not { } account ? null : call.Data.First(
        $"""
        SELECT profiles.uuid, group_uuid, is_owner, is_active, profiles.details, tickets, lesson, date(created, 'unixepoch')
        FROM profiles JOIN accounts ON accounts.uuid = account
        WHERE profiles.uuid = {uuid} AND account = {account}
        """,
        row => new Profile(
            row.GetString(0),
            row.GetString(1),
            row.GetBoolean(2),
            row.GetBoolean(3),
            Data.Read(PsProfile.ProfileDetails.Parser, row, 4),
            row.GetInt32(5),
            row.GetString(6),
            row.GetString(7)));

    public static string OwnerOf(Call call, string account) => call.Data.First(
        $"SELECT uuid FROM profiles WHERE account = {account} AND is_owner",
        row => row.GetString(0)) ?? "";

    public static List<string> AllOf(Call call, string account, bool includeInactive) => call.Data.All(
        $"SELECT uuid FROM profiles WHERE account = {account} AND (is_active OR {includeInactive}) ORDER BY number",
        row => row.GetString(0));

    public static string Add(
        Call call, string account, PsProfile.ProfileDetails details, bool isOwner, int tickets, string lesson)
    {
        var uuid = Guid.NewGuid().ToString();
        call.Data.Do($"""
            INSERT INTO profiles (uuid, account, is_owner, details, tickets, lesson, created)
            VALUES ({uuid}, {account}, {isOwner}, {details}, {tickets}, {lesson}, {call.Now.ToUnixTimeSeconds()})
            """);
        return uuid;
    }
}
