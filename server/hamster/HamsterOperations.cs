using Kivo.Server.Accounts;
using Kivo.Server.Rpc;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Hamster;

internal static class HamsterOperations
{
    private static readonly (PsHamster.Color Color, string Name)[] First =
        [(PsHamster.Color.LightBrown, "Nibbles"), (PsHamster.Color.Gray, "Pebble"), (PsHamster.Color.DarkBrown, "Coco"), (PsHamster.Color.Black, "Olive")];

    public static void AddTo(Operations operations)
    {
        operations.Serve<PsHamster.InitializeRequest, PsHamster.InitializeResponse>(Initialize);
        operations.Serve<PsHamster.CompleteOnboardingRequest, PsHamster.CompleteOnboardingResponse>(static (call, request) =>
        {
            call.Data.Do($"UPDATE hamster_homes SET is_known = 1 WHERE profile = {HomeOf(call, request.ProfileUuid)}");
            return new();
        });
        operations.Serve<PsHamster.CompleteMazeRequest, PsHamster.CompleteMazeResponse>(static (call, request) =>
        {
            var child = HomeOf(call, request.ProfileUuid);
            call.Data.Do($"UPDATE hamster_homes SET mazes = mazes + 1 WHERE profile = {child}");
            return new() { MazesCompleted = Describe(call, child).MazesCompleted };
        });
        operations.Serve<PsHamster.SaveNameRequest, PsHamster.SaveNameResponse>(static (call, request) =>
        {
            var (child, hamster) = Find(call, request.ProfileUuid, request.ProfileInventoryUuid);
            call.Data.Do($"UPDATE hamsters SET name = {Names.Shorten(request.Name)} WHERE uuid = {hamster} AND profile = {child}");
            return new();
        });
        operations.Serve<PsHamster.SetActiveHamsterRequest, PsHamster.SetActiveHamsterResponse>(static (call, request) =>
        {
            var (child, hamster) = Find(call, request.ProfileUuid, request.ProfileInventoryUuid);
            call.Data.Do($"UPDATE hamsters SET is_active = (uuid = {hamster}) WHERE profile = {child}");
            return new();
        });
    }

    private static PsHamster.InitializeResponse Initialize(Call call, PsHamster.InitializeRequest request) =>
        Describe(call, HomeOf(call, request.ProfileUuid));

    private static PsHamster.InitializeResponse Describe(Call call, string child)
    {
        var hamsters = call.Data.All(
            $"SELECT uuid, color, name, is_active FROM hamsters WHERE profile = {child} ORDER BY number",
            static row => (Info: Read(row), IsActive: row.GetBoolean(3)));
        var (isKnown, mazes) = call.Data.All(
            $"SELECT is_known, mazes FROM hamster_homes WHERE profile = {child}", static row => (row.GetBoolean(0), row.GetInt32(1))).Single();
        return new()
        {
            IsOnboardingComplete = isKnown,
            MazesCompleted = mazes,
            OwnedHamsters = { hamsters.Select(static hamster => hamster.Info) },
            ActiveHamster = hamsters.Find(static hamster => hamster.IsActive).Info?.ProfileInventoryUuid ?? "",
        };
    }

    private static PsHamster.HamsterInfo Read(SqliteDataReader row) =>
        new() { ProfileInventoryUuid = row.GetString(0), Color = (PsHamster.Color)row.GetInt32(1), Name = row.GetString(2) };

    /// <summary>The child's uuid. At its first visit the hamsters move in.</summary>
    private static string HomeOf(Call call, string profile)
    {
        var child = Profile.Of(call, profile).Uuid;
        call.Data.Do($"INSERT INTO hamster_homes (profile) VALUES ({child}) ON CONFLICT DO NOTHING");
        if (call.Data.All($"SELECT 1 FROM hamsters WHERE profile = {child}", static row => row.GetInt32(0)).Count == 0)
        {
            foreach (var (number, (color, name)) in First.Index())
            {
                call.Data.Do($"""
                    INSERT INTO hamsters (uuid, profile, color, name, is_active)
                    VALUES ({Guid.NewGuid().ToString()}, {child}, {(int)color}, {name}, {number == 0})
                    """);
            }
        }

        return child;
    }

    /// <summary>Refuses the hamster of another child.</summary>
    private static (string Child, string Hamster) Find(Call call, string profile, string hamster)
    {
        var child = HomeOf(call, profile);
        return Describe(call, child).OwnedHamsters.Any(own => own.ProfileInventoryUuid == hamster)
            ? (child, hamster)
            : throw new Refusal(400, "This hamster does not belong to the child.");
    }
}
