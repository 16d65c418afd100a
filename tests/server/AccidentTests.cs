using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Tests;

/// <summary>
/// Accidents seldom come alone. Whatever happens to any two files, with some starts in between that nobody answers and of which each
/// may end with a kill: what a file still knows that can be read is there afterwards. MISFORTUNES tells how many pairs, SEED where
/// to begin.
/// </summary>
public class AccidentTests
{
    [Fact]
    public async Task A_misfortune_never_comes_alone_and_all_that_a_child_owns_is_there_afterwards()
    {
        var seed = int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "1", CultureInfo.InvariantCulture);
        var count = int.Parse(Environment.GetEnvironmentVariable("MISFORTUNES") ?? "40", CultureInfo.InvariantCulture);
        await using var family = await Family.Start();
        var before = Directory.CreateTempSubdirectory("before").FullName;
        var (closed, killed, elsewhere) = (Path.Combine(before, "closed"), Path.Combine(before, "killed"), Path.Combine(before, "elsewhere"));
        var life = new List<Belongings>();
        for (var day = 0; day < 4; day++)
        {
            await Live(day);
            family.Clock.Step(TimeSpan.FromDays(1));
            await family.Restart();
        }

        await family.Service.DisposeAsync();
        Accident.CopyFolder(family.DataFolder, closed);
        await family.StartService();
        var atHome = life.Count;
        await Live(5);
        await family.Service.DisposeAsync();
        File.Copy(DataOf(family), elsewhere);
        life.RemoveRange(atHome, life.Count - atHome);
        Directory.Delete(family.DataFolder, recursive: true);
        Accident.CopyFolder(closed, family.DataFolder);
        await family.StartService();
        await Live(4);
        Accident.CopyFolder(family.DataFolder, killed);
        var (lost, lived) = (new List<string>(), life.Count);
        for (var i = seed; i < seed + count; i++)
        {
            await family.Service.DisposeAsync();
            Directory.Delete(family.DataFolder, recursive: true);
            var random = new Random(i);
            var isClosed = random.Next(2) == 0;
            Accident.CopyFolder(isClosed ? closed : killed, family.DataFolder);
            var story = new List<string> { $"{i}, {(isClosed ? "closed" : "killed")}" };

            // After a game that was closed, no single accident costs anything at all.
            var certain = isClosed ? Belongings.Of([DataOf(family)], AgeOf) : new();
            var isElsewhere = false;
            for (var accident = 0; accident < 2; accident++)
            {
                story.Add(Accident.Happen(family.DataFolder, family.DataFolder, random, elsewhere));
                isElsewhere |= story[^1].Contains("elsewhere", StringComparison.Ordinal);
                var starts = accident == 1 ? 1 : random.Next(2) * random.Next(11);
                for (var start = 0; start < starts; start++)
                {
                    var readable = Belongings.Of(Directory.GetFiles(family.DataFolder, "*.db", SearchOption.AllDirectories), AgeOf);
                    await family.StartService();
                    story.Add("started");
                    var now = Belongings.Of([DataOf(family)], AgeOf);
                    if (isElsewhere)
                    {
                        readable.ForgetWhatChanges();
                        certain.ForgetWhatChanges();
                    }

                    if (readable.MissingIn(now, life) + certain.MissingIn(now, life) is { Length: > 0 } missing)
                    {
                        lost.Add($"{string.Join(", ", story)}: {missing}");
                    }

                    await SignIn(family);
                    if (random.Next(4) == 0)
                    {
                        // A child may play on, whatever its parents have to say.
                        await Live(5 + life.Count);
                        story.Add("played");
                    }

                    isClosed = random.Next(2) == 0;
                    if (isClosed)
                    {
                        await family.Service.DisposeAsync();
                    }
                    else
                    {
                        await Accident.SwitchOff(family.DataFolder, () => family.Service.DisposeAsync().AsTask());
                        story.Add("killed");
                    }

                    family.Clock.Step(TimeSpan.FromDays(random.Next(2)));
                }

                certain = starts > 0 && isClosed ? Belongings.Of([DataOf(family)], AgeOf) : new();
            }

            life.RemoveRange(lived, life.Count - lived);
        }

        Directory.Delete(before, recursive: true);
        Assert.True(lost.Count == 0, string.Join("\n", lost));

        // A day with something of everything. The child's name tells how far it is.
        async Task Live(int day)
        {
            await Rename(1);
            await Do(() => family.Play(day < 2 ? "farm" : "forest", (day % 2) + 1, stars: 1 + (day % 3)));
            await Do(() => family.Claim("farm"));
            await Do(async () => await family.End(await family.Launch(day + 1), stars: 2));
            await Do(() => family.Call<PsPet.AddToProfileResponse>(new PsPet.AddToProfileRequest { ProfileUuid = family.Child, InventoryId = day % 2 == 0 ? "pet-fox" : "pet-cat", Name = $"Pet {day}" }));
            var hamsters = await family.Call<PsHamster.InitializeResponse>(new PsHamster.InitializeRequest { ProfileUuid = family.Child });
            await Do(() => family.Call<PsHamster.SaveNameResponse>(new PsHamster.SaveNameRequest { ProfileUuid = family.Child, ProfileInventoryUuid = hamsters.ActiveHamster, Name = $"Hamster {day}" }));
            await Do(() => family.Call<PsHamster.CompleteMazeResponse>(new PsHamster.CompleteMazeRequest { ProfileUuid = family.Child }));
            await Do(() => family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest()));
            await Rename(2);

            Task Rename(int half) => Do(() => family.Call<PsProfile.UpdateResponse>(new PsProfile.UpdateRequest
            {
                ProfileUuid = family.Child,
                ProfileDetails = new() { FirstName = $"{(day * 2) + half}", Avatar = $"{day}" },
            }));
        }

        async Task Do(Func<Task> deed)
        {
            await deed();
            life.Add(Belongings.Of([DataOf(family)], AgeOf));
        }
    }

    /// <summary>As the game does it, which still knows the name of its computer.</summary>
    private static async Task SignIn(Family family)
    {
        family.Service.GiveFamilyTo(Family.Seed);
        var login = await family.Call<AcAccount.LoginResponse>(new AcAccount.LoginRequest { Username = Family.Seed, UsernameType = AcAccount.UsernameType.DeviceId });
        family.Token = login.Token;
        Assert.Contains(family.Child, login.ProfileUuids);
        await family.Position();
        Assert.Equal(4, (await family.Call<PsHamster.InitializeResponse>(new PsHamster.InitializeRequest { ProfileUuid = family.Child })).OwnedHamsters.Count);
        await family.Call<PsPet.EnumerateForProfileResponse>(new PsPet.EnumerateForProfileRequest { ProfileUuid = family.Child, Limit = 100 });
    }

    private static string DataOf(Family family) => Path.Combine(family.DataFolder, "family.db");

    private static long AgeOf(SqliteConnection data)
    {
        using var command = data.CreateCommand();
        command.CommandText = "SELECT details FROM profiles WHERE NOT is_owner ORDER BY number LIMIT 1";
        return command.ExecuteScalar() is byte[] details && long.TryParse(PsProfile.ProfileDetails.Parser.ParseFrom(details).FirstName, CultureInfo.InvariantCulture, out var age) ? age : 0;
    }
}
