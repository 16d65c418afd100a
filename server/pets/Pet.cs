using System.Globalization;
using Kivo.Server.Rpc;

namespace Kivo.Server.Pets;

/// <summary>
/// A child's pet. Its needs grow by a step every eight hours. However long the child was away, it is hungry and thirsty and
/// no worse: nobody is to be blamed for having been somewhere else.
/// </summary>
internal sealed record Pet(string Uuid, string Profile, string Kind, string Color, string Name, bool IsActive, DateTimeOffset Acquired)
{
    public const int Well = 2;

    private const int Food = (int)PsPet.InteractionType.FoodStatus;
    private const int Water = (int)PsPet.InteractionType.WaterStatus;

    private static readonly long StepMs = (long)TimeSpan.FromHours(8).TotalMilliseconds;

    private static readonly PsPet.InteractionType[] Needs =
    [
        PsPet.InteractionType.FoodStatus, PsPet.InteractionType.WaterStatus, PsPet.InteractionType.PlayStatus, PsPet.InteractionType.CleanStatus,
    ];

    /// <summary>The newest first: the game shows that one.</summary>
    public static List<Pet> AllOf(Call call, string child) => call.Data.All(
        $"SELECT uuid, profile, kind, color, name, is_active, acquired FROM pets WHERE profile = {child} ORDER BY number DESC",
        row => new Pet(
            row.GetString(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetString(4), row.GetBoolean(5),
            // A damaged date that no calendar has costs a child no pet.
            DateTimeOffset.FromUnixTimeMilliseconds(Math.Clamp(row.GetInt64(6), 0, call.Now.ToUnixTimeMilliseconds()))));

    /// <summary>Refuses the pet of another child.</summary>
    public static Pet Of(Call call, string child, string uuid) =>
        AllOf(call, child).Find(pet => pet.Uuid == uuid) ?? throw new Refusal(400, "This pet does not belong to the child.");

    /// <summary>The new pet is the active one. It comes a little hungry and thirsty, so that there is something to do for it.</summary>
    public static string Add(Call call, string child, string kind, string color, string name)
    {
        var (uuid, now) = (Guid.NewGuid().ToString(), call.Now.ToUnixTimeMilliseconds());
        call.Data.Do($"UPDATE pets SET is_active = 0 WHERE profile = {child}");
        call.Data.Do($"""
            INSERT INTO pets (uuid, profile, kind, color, name, is_active, acquired)
            VALUES ({uuid}, {child}, {kind}, {color}, {name}, 1, {now})
            """);
        AddNeeds(call, uuid);
        return uuid;
    }

    public void Activate(Call call) => call.Data.Do($"UPDATE pets SET is_active = (uuid = {Uuid}) WHERE profile = {Profile}");

    public void Rename(Call call, string name) => call.Data.Do($"UPDATE pets SET name = {name} WHERE uuid = {Uuid}");

    public void Satisfy(Call call, PsPet.InteractionType need) => call.Data.Do(
        $"UPDATE pet_needs SET status = {Well}, since = {call.Now.ToUnixTimeMilliseconds()} WHERE pet = {Uuid} AND need = {(int)need}");

    public PsInventory.ProfileInventoryItem Describe(Call call, bool staysAsItWas = false)
    {
        AddNeeds(call, Uuid); // They may have been lost with a damaged file.
        if (!staysAsItWas)
        {
            LetTimePass(call);
        }

        var needs = call.Data.All($"SELECT need, status FROM pet_needs WHERE pet = {Uuid}", static row => (Need: row.GetInt32(0), Status: row.GetInt32(1)))
            .ToDictionary(static need => (PsPet.InteractionType)need.Need, static need => need.Status.ToString(CultureInfo.InvariantCulture));
        return new()
        {
            ProfileInventoryUuid = Uuid,
            ProfileUuid = Profile,
            InventoryId = $"pet-{Kind}",
            InventoryType = "pet",
            InventoryLabel = Kind,
            DateAcquired = Acquired.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
            Details = new PsInventory.ProfileInventoryDetails
            {
                IsActivePet = IsActive,
                Label = Kind,
                Name = Name,
                Color = Color,
                FoodStatus = needs[PsPet.InteractionType.FoodStatus],
                WaterStatus = needs[PsPet.InteractionType.WaterStatus],
                PlayStatus = needs[PsPet.InteractionType.PlayStatus],
                CleanStatus = needs[PsPet.InteractionType.CleanStatus],
                LearnStatus = $"{Well}",
            },
        };
    }

    private static void AddNeeds(Call call, string pet)
    {
        foreach (var need in Needs)
        {
            var status = (int)need is Food or Water ? Well - 1 : Well;
            call.Data.Do($"""
                INSERT INTO pet_needs (pet, need, status, since) VALUES ({pet}, {(int)need}, {status}, {call.Now.ToUnixTimeMilliseconds()})
                ON CONFLICT DO NOTHING
                """);
        }
    }

    /// <summary>What is left of a step counts on. A clock that was set back changes nothing.</summary>
    private void LetTimePass(Call call)
    {
        var now = call.Now.ToUnixTimeMilliseconds();
        call.Data.Do($"""
            UPDATE pet_needs
            SET status = max(need NOT IN ({Food}, {Water}), status - ({now} - since) / {StepMs}), since = since + ({now} - since) / {StepMs} * {StepMs}
            WHERE pet = {Uuid} AND {now} - since >= {StepMs}
            """);
    }
}
