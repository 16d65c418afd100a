using System.Diagnostics;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Tests;

/// <summary>
/// A family's file has gone on in two places: on a laptop and at home, with an older game, or after it was thought lost. Nobody's
/// stars are given up for anybody else's.
/// </summary>
public class ElsewhereTests
{
    /// <summary>
    /// The elder child takes the file along; the younger one plays at home, on more days than there are copies for. Where the computer at
    /// home was switched off, the log of its last game lies beside the file that comes back.
    /// </summary>
    [Theory]
    [InlineData(1, 12, false)]
    [InlineData(12, 1, false)]
    [InlineData(1, 12, true)]
    [InlineData(12, 1, true)]
    public async Task What_was_won_at_home_and_on_the_laptop_is_there_when_the_file_comes_back(int daysAtHome, int daysOnLaptop, bool wasSwitchedOff)
    {
        await using var home = await Family.Start();
        var (elder, younger) = (home.Child, await AddChild(home));
        await home.Play("farm", 1, stars: 1);
        await home.Service.DisposeAsync();
        await using var laptop = home.Elsewhere();
        File.Copy(FileOf(home), FileOf(laptop));

        await laptop.StartService();
        laptop.Child = elder;
        await laptop.Call<PsProfile.DeactivateResponse>(new PsProfile.DeactivateRequest { ProfileUuid = younger });
        await Rename(laptop, "Big Mia");
        var spent = await laptop.Launch(2, cost: 90);
        await laptop.End(spent, stars: 3);
        await Live(laptop, daysOnLaptop, activity: 2);

        await home.StartService();
        home.Child = younger;
        await Rename(home, "Little Leo");
        await home.Call<PsPet.AddToProfileResponse>(new PsPet.AddToProfileRequest { ProfileUuid = younger, InventoryId = "pet-fox", Name = "Rex" });
        await Live(home, daysAtHome, activity: 1);
        home.Child = elder;
        await home.End(await home.Launch(1, cost: 10), stars: 3); // The younger one tried the elder's games, too.
        var (ofYounger, ofElder) = (await TicketsOf(home, younger), await TicketsOf(laptop, elder));

        await Close(home, wasSwitchedOff);
        await laptop.Service.DisposeAsync();
        File.Copy(FileOf(laptop), FileOf(home), overwrite: true);
        await home.StartService();

        Assert.False(home.Service.Rescue!.IsDamage);
        var children = await ChildrenOf(home);
        Assert.Equal(("Big Mia", true, ofElder - 10), Look(children[elder]));
        Assert.Equal(("Little Leo", false, ofYounger), Look(children[younger]));
        Assert.Equal([1 + 3, 3], home.Service.Rescue.Saved.Select(static child => child.Stars));
        Assert.Single((await home.Call<PsPet.EnumerateForProfileResponse>(new PsPet.EnumerateForProfileRequest { ProfileUuid = younger, Limit = 9 })).Pets);

        // The laptop has its own file still, and so it goes on. Nothing counts twice.
        Assert.True(home.Service.GoOn());
        await home.Restart();
        Assert.Null(home.Service.Rescue);
        await laptop.StartService();
        laptop.Child = elder;
        var before = await TicketsOf(laptop, elder);
        await laptop.Play("farm", 1, stars: 2);
        var won = await TicketsOf(laptop, elder) - before;
        await laptop.Service.DisposeAsync();
        home.Child = elder;
        await home.Open(1);
        await home.End(await home.Launch(1, cost: 1), stars: 3);
        await home.Service.DisposeAsync();
        File.Copy(FileOf(laptop), FileOf(home), overwrite: true);
        await home.StartService();
        Assert.Equal(("Big Mia", true, ofElder - 10 + won - 1), Look((await ChildrenOf(home))[elder]));
        Assert.Equal([2 + 3, 3], home.Service.Rescue!.Saved.Select(static child => child.Stars));

        static (string, bool, int) Look(PsProfile.ProfileObj child) => (child.ProfileDetails.FirstName, child.IsActive, child.TicketsCount);
    }

    /// <summary>At home the power went before anybody had played, so only the log of that start is strange to the file.</summary>
    [Fact]
    public async Task A_file_that_comes_home_with_everything_is_no_news()
    {
        await using var home = await Family.Start();
        await home.Play("farm", 1, stars: 1);
        await home.Service.DisposeAsync();
        await using var laptop = home.Elsewhere();
        File.Copy(FileOf(home), FileOf(laptop));
        await laptop.StartService();
        await Live(laptop, days: 1, activity: 2);
        await laptop.Service.DisposeAsync();
        await home.StartService();
        await Close(home, wasSwitchedOff: true);

        File.Copy(FileOf(laptop), FileOf(home), overwrite: true);
        await home.StartService();

        Assert.Null(home.Service.Rescue);
        Assert.Equal("farm 2", await home.Position());
    }

    /// <summary>
    /// After an accident the parents went on from an earlier day, and regret it. They put the copy of all that they had left back into
    /// the place of the data. Whoever does so has decided, and what was won since is there as well.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public async Task What_parents_left_behind_counts_again_when_they_put_its_file_back(bool havePlayed, bool wasSwitchedOff)
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 2);
        await family.Restart();
        await Live(family, days: 2, activity: 2);
        await family.End(await family.Launch(1, cost: 7), stars: 1);
        var tickets = await family.Tickets();
        await family.Service.DisposeAsync();
        File.WriteAllText(FileOf(family), "nonsense");
        await family.StartService();
        await family.Restart();
        var kept = File.ReadAllBytes(CopiesOf(family).Max(StringComparer.Ordinal)!); // One was made when it closed.
        Assert.True(family.Service.GoOnFrom(family.Service.Rescue!.Days[^1]));
        if (havePlayed)
        {
            var before = await family.Tickets();
            await family.Play("farm", 1, stars: 3);
            tickets += await family.Tickets() - before;
        }

        await Close(family, wasSwitchedOff);
        File.WriteAllBytes(FileOf(family), kept);
        await family.StartService();

        Assert.Equal(tickets, await family.Tickets());
        if (havePlayed)
        {
            Assert.Equal(3 + 3, family.Service.Rescue!.Saved.Single().Stars);
            Assert.Equal((null, 2 + 3), (family.Service.Rescue.Days[0].Day, family.Service.Rescue.Days[0].Children.Single().Stars));
            Assert.True(family.Service.GoOn());
        }

        Assert.Equal("farm 2", await family.Position());
        await family.Restart();
        Assert.Null(family.Service.Rescue);

        // From now on it is a part of the data like any other, and nothing counts twice.
        foreach (var file in new[] { kept, "nonsense"u8.ToArray(), kept })
        {
            await family.Service.DisposeAsync();
            File.WriteAllBytes(FileOf(family), file);
            await family.StartService();
            Assert.Equal((tickets, "farm 2"), (await family.Tickets(), await family.Position()));
        }
    }

    /// <summary>
    /// It has less than what was there, and is wanted: it is the first that can be chosen, however many days are newer. After the power
    /// went, the log of the last day still lies beside it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task An_old_backup_is_the_first_choice_beside_all_that_was_saved(bool wasSwitchedOff)
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 1);
        await family.Service.DisposeAsync();
        var backup = File.ReadAllBytes(FileOf(family));
        await family.StartService();
        for (var day = 1; day < 6; day++)
        {
            family.Clock.Step(TimeSpan.FromDays(1));
            await family.Play("farm", 1 + (day % 2), stars: 1 + (day / 2));
            await family.Restart();
        }

        await Close(family, wasSwitchedOff);
        Assert.Equal(wasSwitchedOff, File.Exists(FileOf(family) + "-wal"));
        File.WriteAllBytes(FileOf(family), backup);
        await family.StartService();

        Assert.False(family.Service.Rescue!.IsDamage);
        var rescue = family.Service.Rescue;
        Assert.Equal((6, 1), (rescue.Saved.Single().Stars, rescue.Days[0].Children.Single().Stars));
        Assert.Equal([true, false, false, false, false], rescue.Days.Select(static day => day.Day is null));
        Assert.True(family.Service.GoOnFrom(rescue.Days[0]));
        await Live(family, days: 1, activity: 1);
        Assert.Null(family.Service.Rescue);
        Assert.Equal("farm 1", await family.Position());
    }

    /// <summary>As a disc leaves them, on which the whole folder was kept.</summary>
    [Fact]
    public async Task Files_that_can_only_be_read_are_played_on_with()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        await family.Service.DisposeAsync();
        File.WriteAllText(FileOf(family), "nonsense"); // So the copies are needed, too.
        var entries = new DirectoryInfo(family.DataFolder).GetFileSystemInfos("*", SearchOption.AllDirectories).Prepend(new DirectoryInfo(family.DataFolder)).ToList();
        entries.ForEach(static entry => entry.Attributes |= FileAttributes.ReadOnly);

        await family.StartService();

        Assert.Equal("farm 1", await family.Position());
        // A test that runs as root could write anyway.
        entries.ForEach(static entry => entry.Refresh());
        Assert.DoesNotContain(entries, static entry => entry.Exists && entry.Attributes.HasFlag(FileAttributes.ReadOnly));
    }

    /// <summary>The file of friends, or of the family's old computer, is put into the place of the data by mistake or on purpose.</summary>
    [Fact]
    public async Task Another_familys_file_costs_nobody_anything()
    {
        await using var home = await Family.Start();
        await Rename(home, "Mia");
        await home.Play("farm", 1, stars: 3);
        await home.Service.DisposeAsync();
        await using var other = home.Elsewhere();
        await other.StartService();
        await other.Join("another computer");
        await Live(other, days: 3, activity: 2);
        await other.Service.DisposeAsync();

        File.Copy(FileOf(other), FileOf(home), overwrite: true);
        await home.StartService();

        Assert.Equal(new[] { home.Child, other.Child }.Order(), (await ChildrenOf(home)).Keys.Order());
        Assert.Equal("farm 1", await home.Position());

        // Whoever didn't want that goes on as before.
        Assert.True(home.Service.GoOnFrom(home.Service.Rescue!.Days.Single(static day => day.Children is [{ Name: "Mia", Stars: 3 }])));
        Assert.Equal([home.Child], (await ChildrenOf(home)).Keys);
        await Live(home, days: 9, activity: 2);
        Assert.Null(home.Service.Rescue);
        Assert.Equal([home.Child], (await ChildrenOf(home)).Keys);
    }

    /// <summary>The computer is switched off again and again while it puts both together.</summary>
    [Fact]
    public async Task Wherever_a_start_breaks_off_the_next_one_puts_everything_together_once()
    {
        await using var home = await Family.Start();
        await home.Service.DisposeAsync();
        await using var laptop = home.Elsewhere();
        File.Copy(FileOf(home), FileOf(laptop));
        await laptop.StartService();
        await laptop.Play("farm", 1, stars: 2);
        await Live(laptop, days: 1, activity: 1);
        var wonThere = await laptop.Tickets() - 100;
        await laptop.Service.DisposeAsync();
        await home.StartService();
        await home.Play("farm", 2, stars: 3);
        var wonHere = await home.Tickets() - 100;
        await home.Service.DisposeAsync();
        File.Copy(FileOf(laptop), FileOf(home), overwrite: true);

        for (var delay = 100; delay < 500; delay += 25)
        {
            using var start = Process.Start(new ProcessStartInfo("dotnet")
            {
                ArgumentList = { Path.Combine(AppContext.BaseDirectory, "local-service.dll"), "0", Family.PackFolder, home.DataFolder },
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            await Task.Delay(delay);
            start.Kill();
            await start.WaitForExitAsync();
        }

        await home.StartService();
        Assert.Equal(3 + 3, home.Service.Rescue!.Saved.Single().Stars);
        Assert.Equal(100 + wonHere + wonThere, await home.Tickets());
        await home.Service.DisposeAsync();
        Assert.InRange(CopiesOf(home).Length, 2, 5);
        Assert.Empty(Directory.GetFiles(Path.Combine(home.DataFolder, "good-days"), "*.new*"));
    }

    /// <summary>With the folder, the name of the computer may be lost or not.</summary>
    [Theory]
    [InlineData(Family.Seed)]
    [InlineData("a new name")]
    public async Task Who_began_anew_finds_everybody_in_the_old_file(string seed)
    {
        await using var family = await Family.Start();
        var first = family.Child;
        var second = await AddChild(family);
        await family.Play("farm", 1, stars: 3);
        await family.Service.DisposeAsync();
        var old = File.ReadAllBytes(FileOf(family));
        Directory.Delete(family.DataFolder, recursive: true);
        await family.StartService();
        await family.Join(seed);
        await family.Play("farm", 2, stars: 2);
        await family.Service.DisposeAsync();

        File.WriteAllBytes(FileOf(family), old);
        await family.StartService();

        var everybody = new[] { first, second, family.Child }.Order();
        Assert.Equal([0, 2, 3], family.Service.Rescue!.Saved.Select(static child => child.Stars).Order());
        Assert.Equal(everybody, (await ChildrenOf(family)).Keys.Order());
        family.Service.GiveFamilyTo(seed);
        family.Token = (await family.Call<AcAccount.LoginResponse>(new AcAccount.LoginRequest { Username = seed, UsernameType = AcAccount.UsernameType.DeviceId })).Token;
        Assert.Equal(everybody, (await ChildrenOf(family)).Keys.Order());
    }

    /// <summary>
    /// It leaves no marks, and the oldest ones don't even count what they change, but for the names of their copies. On its last day
    /// it was killed, so there is no copy, and what was won then stands in the log beside the file.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task After_days_with_an_older_game_nothing_is_damaged(bool counts)
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 1);
        await family.Service.DisposeAsync();
        var edition = int.Parse(Directory.GetFiles(Path.Combine(family.DataFolder, "good-days")).Max(StringComparer.Ordinal)![^18..^14]); // One was made when it closed.
        await Play(stars: 2, tickets: 70, day: 1).DisposeAsync();
        File.Copy(FileOf(family), Path.Combine(family.DataFolder, "good-days", $"{edition + 1:0000}-2030-06-02.db"));
        var lastDay = Play(stars: 3, tickets: 40, day: 2);
        await Accident.SwitchOff(family.DataFolder, () => lastDay.DisposeAsync().AsTask());

        for (var start = 0; start < 2; start++)
        {
            await family.StartService();
            Assert.Null(family.Service.Rescue);
            Assert.Equal(40, await family.Tickets());
            Assert.Equal(3, (await family.Call<PsActivity.GetStarsEarnedResponse>(new PsActivity.GetStarsEarnedRequest
            {
                ProfileUuid = family.Child,
                ActivityIds = { 1 },
                LearningEnvironment = PsActivityTicketing.LearningEnvironment.LearningPath,
            })).StarsEarned[1]);
            await family.Service.DisposeAsync();
        }

        Assert.Empty(family.Log);

        SqliteConnection Play(int stars, int tickets, int day)
        {
            var game = new SqliteConnection($"Data Source={FileOf(family)};Pooling=False");
            game.Open();
            using var deeds = game.CreateCommand();
            deeds.CommandText = $"UPDATE results SET stars = {stars}; UPDATE profiles SET tickets = {tickets} WHERE NOT is_owner; {(counts ? $"PRAGMA application_id = {edition + day}" : "")}";
            deeds.ExecuteNonQuery();
            return game;
        }
    }

    private static Task Close(Family family, bool wasSwitchedOff) =>
        wasSwitchedOff ? Accident.SwitchOff(family.DataFolder, () => family.Service.DisposeAsync().AsTask()) : family.Service.DisposeAsync().AsTask();

    private static string[] CopiesOf(Family family) => Directory.GetFiles(Path.Combine(family.DataFolder, "good-days"));

    private static string FileOf(Family family) => Path.Combine(family.DataFolder, "family.db");

    private static async Task<string> AddChild(Family family) =>
        (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;

    private static Task Rename(Family family, string name) => family.Call<PsProfile.UpdateResponse>(
        new PsProfile.UpdateRequest { ProfileUuid = family.Child, ProfileDetails = new() { FirstName = name } });

    private static async Task Live(Family family, int days, int activity)
    {
        for (var day = 0; day < days; day++)
        {
            family.Clock.Step(TimeSpan.FromDays(1));
            await family.Play("farm", activity, stars: 3);
            await family.Restart();
        }
    }

    private static async Task<int> TicketsOf(Family family, string child) => (await ChildrenOf(family))[child].TicketsCount;

    private static async Task<IReadOnlyDictionary<string, PsProfile.ProfileObj>> ChildrenOf(Family family)
    {
        var account = await family.Call<AcAccount.GetResponse>(new AcAccount.GetRequest { IncludeInactiveProfiles = true });
        var reply = await family.Call<PsProfile.GetResponse>(new PsProfile.GetRequest { ProfileUuids = { account.ProfileUuids } });
        return reply.Profiles.Where(static one => !one.Value.IsGroupOwner).ToDictionary(static one => one.Key, static one => one.Value);
    }
}
