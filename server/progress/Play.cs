using Kivo.Server.Rpc;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Progress;

/// <summary>One session of an activity, from its start to its end.</summary>
internal sealed record Play(string Uuid, string Lesson, int Activity, bool IsFree, DateTimeOffset Started, byte[]? Reply)
{
    public bool IsOpen => Reply is null;

    public static Play? Newest(Call call, string child) => call.Data.First(
        $"""
        SELECT uuid, lesson, activity, is_free, started, reply FROM plays
        WHERE profile = {child} ORDER BY number DESC LIMIT 1
        """,
        Read);

    public static Play? NewestOpen(Call call, string child) => call.Data.First(
        $"""
        SELECT uuid, lesson, activity, is_free, started, reply FROM plays
        WHERE profile = {child} AND reply IS NULL ORDER BY number DESC LIMIT 1
        """,
        Read);

    /// <summary>The newest session of a game that is open in the ticket town.</summary>
    public static Play? PaidLaunch(Call call, string child, int activity) => call.Data.First(
        $"""
        SELECT uuid, lesson, activity, is_free, started, reply FROM plays
        WHERE profile = {child} AND activity = {activity} AND is_free AND NOT launch_over ORDER BY number DESC LIMIT 1
        """,
        Read);

    public static Play? Find(Call call, string child, string uuid) => call.Data.First(
        $"""
        SELECT uuid, lesson, activity, is_free, started, reply FROM plays
        WHERE profile = {child} AND uuid = {uuid}
        """,
        Read);

    private static Play Read(SqliteDataReader row) => new(
        row.GetString(0),
        row.GetString(1),
        row.GetInt32(2),
        row.GetBoolean(3),
        DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(4)),
        row.IsDBNull(5) ? null : (byte[])row[5]);
}
