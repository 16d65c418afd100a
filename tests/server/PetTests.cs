using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Tests;

public sealed class PetTests
{
    [Fact]
    public async Task The_first_pet_is_a_present_and_the_next_one_is_paid()
    {
        await using var family = await Family.Start();
        var tickets = await family.Tickets();
        Assert.Equal(118106, await family.Refusal(new PsPet.GetActivePetRequest { ProfileUuid = family.Child }));

        var first = await Adopt(family, "pet-fox", "Biscuit");
        Assert.Equal(("", tickets), (first.TransactionInfo.TransactionUuid, first.TransactionInfo.NewTicketTotal));
        var profile = (await family.Call<PsProfile.GetResponse>(new PsProfile.GetRequest { ProfileUuids = { family.Child } })).Profiles[family.Child];
        Assert.True(profile.ProfileDetails.HasCompletedPetParkFtue);

        await family.Launch(1, cost: tickets - 10);
        var second = await Adopt(family, "pet-cat", "Mimi"); // With the last ticket.
        Assert.Equal((10, 0), (second.TransactionInfo.AmountSpent, await family.Tickets()));
        Assert.Equal(["Mimi", "Biscuit"], (await Pets(family)).Select(static pet => pet.Details.Name));
        var active = await family.Call<PsPet.GetActivePetResponse>(new PsPet.GetActivePetRequest { ProfileUuid = family.Child });
        Assert.Equal(("cat", "orange"), (active.Pet.InventoryLabel, active.Pet.Details.Color));

        await family.Call<PsPet.UpdateNameResponse>(
            new PsPet.UpdateNameRequest { ProfileUuid = family.Child, ProfileInventoryUuid = first.ProfileInventoryUuid, Name = "Honey" });
        Assert.Equal(["Mimi", "Honey"], (await Pets(family)).Select(static pet => pet.Details.Name));
    }

    [Fact]
    public async Task Care_is_charged_once_and_needs_come_back_by_and_by()
    {
        await using var family = await Family.Start();
        var pet = (await Adopt(family, "pet-fox", "Biscuit")).ProfileInventoryUuid;
        var tickets = await family.Tickets();
        var feed = new PsPet.InteractRequest { ProfileUuid = family.Child, ProfileInventoryUuid = pet, InteractionType = PsPet.InteractionType.FoodStatus };
        for (var attempt = 0; attempt < 3; attempt++)
        {
            var fed = await family.Call<PsPet.InteractResponse>(feed, callId: "the same call");
            Assert.Equal(("2", "1", tickets - 3), (fed.PetInfo.Details.FoodStatus, fed.PetInfo.Details.WaterStatus, fed.TransactionInfo.NewTicketTotal));
        }

        foreach (var (hours, food) in new[] { (7, "2"), (2, "1"), (8, "0"), (1000, "0") })
        {
            family.Clock.Step(TimeSpan.FromHours(hours));
            Assert.Equal(food, (await Pets(family)).Single().Details.FoodStatus);
        }

        // Nobody is blamed for having been away.
        Assert.Equal("1", (await Pets(family)).Single().Details.PlayStatus);
    }

    [Fact]
    public async Task A_pet_whose_date_is_damaged_closes_no_park()
    {
        await using var family = await Family.Start();
        await Adopt(family, "pet-fox", "Biscuit");
        Change(family, $"UPDATE pets SET acquired = {long.MaxValue}");
        Assert.Single(await Pets(family));
    }

    /// <summary>It comes from a newer game, which the family may have again tomorrow.</summary>
    [Theory]
    [InlineData("panda", "black")]
    [InlineData("fox", "silver")]
    public async Task A_pet_that_these_lessons_do_not_know_is_seen_as_another_and_stays_what_it_is(string kind, string coat)
    {
        await using var family = await Family.Start();
        var pet = (await Adopt(family, "pet-fox", "Biscuit")).ProfileInventoryUuid;
        Change(family, $"UPDATE pets SET kind = '{kind}', color = '{coat}'");
        var (child, known) = (family.Child, (await family.Call<IvPet.EnumerateResponse>(new IvPet.EnumerateRequest { Limit = 99 })).Pets);
        PsInventory.ProfileInventoryItem[] seen =
        [
            .. await Pets(family),
            (await family.Call<PsPet.GetActivePetResponse>(new PsPet.GetActivePetRequest { ProfileUuid = child })).Pet,
            (await family.Call<PsPet.SetActivePetResponse>(new PsPet.SetActivePetRequest { ProfileUuid = child, ProfileInventoryUuid = pet })).PetInfo,
            (await family.Call<PsPet.InteractResponse>(
                new PsPet.InteractRequest { ProfileUuid = child, ProfileInventoryUuid = pet, InteractionType = PsPet.InteractionType.FoodStatus })).PetInfo,
        ];
        Assert.Single(seen.Select(static pet => (pet.InventoryLabel, pet.Details.Color)).Distinct());
        Assert.Contains(known, one => one.Label == seen[0].InventoryLabel && one.ColorOptions.Contains(seen[0].Details.Color));
        Assert.Equal(1, Change(family, $"UPDATE pets SET name = 'Bobo' WHERE kind = '{kind}' AND color = '{coat}'"));
    }

    /// <summary>Time that has passed, and who plays, are only noted by the way.</summary>
    [Fact]
    public async Task On_a_full_disk_a_child_finds_its_pets_and_its_place()
    {
        using var disk = SmallDisk.Mount(Directory.CreateTempSubdirectory("full").FullName, megabytes: 32);
        await using var family = new Family(Path.Combine(disk.Folder, "family"));
        await family.StartService();
        await family.Join(Family.Seed);
        var pet = (await Adopt(family, "pet-fox", "Biscuit")).ProfileInventoryUuid;
        disk.Fill();
        var name = new PsPet.UpdateNameRequest { ProfileUuid = family.Child, ProfileInventoryUuid = pet, Name = "Honey" };
        while ((await family.Post(Family.AddressOf(name), name.ToByteArray())).Success)
        {
            disk.Fill(); // There was room in reserve.
        }

        family.Clock.Step(TimeSpan.FromHours(8));
        Assert.Equal(("0", "farm 0"), ((await Pets(family)).Single().Details.FoodStatus, await family.Position()));
    }

    [Fact]
    public async Task Nobody_pays_what_they_do_not_have_or_cares_for_a_stranger()
    {
        await using var family = await Family.Start();
        var pet = (await Adopt(family, "pet-fox", "Biscuit")).ProfileInventoryUuid;
        await family.Launch(1, cost: await family.Tickets());
        Assert.Equal(118107, await family.Refusal(new PsPet.AddToProfileRequest { ProfileUuid = family.Child, InventoryId = "pet-cat", Name = "Mimi" }));
        Assert.Equal("1", (await Pets(family)).Single().Details.FoodStatus);

        var other = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        Assert.Equal(400, await family.Refusal(new PsPet.InteractRequest { ProfileUuid = other, ProfileInventoryUuid = pet, InteractionType = PsPet.InteractionType.FoodStatus }));
    }

    [Fact]
    public async Task Tomorrow_the_pets_that_wait_wear_another_coat()
    {
        await using var family = await Family.Start();
        var today = await FirstColors();
        family.Clock.Step(TimeSpan.FromDays(1));
        var tomorrow = await FirstColors();
        Assert.DoesNotContain(tomorrow.Zip(today), static pair => pair.First == pair.Second);
        Assert.All([today, tomorrow], static colors => Assert.Distinct(colors));

        async Task<string[]> FirstColors() => [.. (await family.Call<IvPet.EnumerateStartingOptionsResponse>(new IvPet.EnumerateStartingOptionsRequest())).Pets.Select(static pet => pet.ColorOptions[0])];
    }

    /// <returns>How many rows.</returns>
    private static int Change(Family family, string rows)
    {
        using var data = new SqliteConnection($"Data Source={Path.Combine(family.DataFolder, "family.db")};Pooling=False");
        data.Open();
        using var change = data.CreateCommand();
        change.CommandText = rows;
        return change.ExecuteNonQuery();
    }

    private static Task<PsPet.AddToProfileResponse> Adopt(Family family, string kind, string name) =>
        family.Call<PsPet.AddToProfileResponse>(new PsPet.AddToProfileRequest { ProfileUuid = family.Child, InventoryId = kind, Name = name, Color = "orange" });

    private static async Task<IEnumerable<PsInventory.ProfileInventoryItem>> Pets(Family family) =>
        (await family.Call<PsPet.EnumerateForProfileResponse>(new PsPet.EnumerateForProfileRequest { ProfileUuid = family.Child, Limit = 9999 })).Pets;
}
