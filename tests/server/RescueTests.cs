/*
 * Damages, empties, removes or crowds out the data of a family, starts the service again and
 * checks what the children still have. The service is stopped before family.db is changed, by
 * plain writes or through Spoil and Do, since both would otherwise work on the same file. The
 * outcome is read from Service.Rescue, which lasts until the parents have answered, and from
 * ordinary requests. Copies in the folder good-days are a second source besides the file, so tests
 * that must show what the file itself still yields delete or replace them.
 */
using System.Diagnostics;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Tests;

/// <summary>What a child has won outlives everything that can happen to the file it stands in.</summary>
public class RescueTests
{
    [Fact]
    public async Task The_data_of_a_newer_game_stay_as_they_are()
    {
        await using var family = await Family.Start();
        await family.Service.DisposeAsync();
        var file = FileOf(family);
        var bytes = File.ReadAllBytes(file);
        // SQLite keeps this number big-endian in bytes 60 to 63 of its header, so the last byte is
        // the lowest, and 200 there gives a version of at least 200. The rest stays valid, so this
        // is a newer file and not a damaged one.
        bytes[63] = 200; // The last byte of the version that the file itself names.
        File.WriteAllBytes(file, bytes);

        var failure = await Assert.ThrowsAsync<Store.NewerDataException>(() => family.StartService());

        Assert.Contains(file, failure.Message);
        // A refused start writes nothing: the file is the same byte for byte, and no other is put
        // beside it.
        Assert.Equal(bytes, File.ReadAllBytes(file));
        Assert.Empty(Directory.GetFiles(family.DataFolder, "family-*.db"));
    }

    /// <summary>
    /// Where the damage begins and how long it is, in shares of the file. A child played yesterday, and won more today, which
    /// the copy of yesterday doesn't have.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, 0.01)]
    [InlineData(0.5, 0.5)]
    [InlineData(0.3, 0.2)]
    public async Task Damaged_data_are_kept_and_the_child_goes_on_with_the_last_good_day(double from, double length)
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        var tickets = await family.Tickets();
        await family.Service.DisposeAsync();
        // The day changes after the service has stopped, and nothing is played on the new one, so
        // the last good copy holds the same tickets and place as the file before the damage.
        family.Clock.Step(TimeSpan.FromDays(1));
        var file = FileOf(family);
        var bytes = File.ReadAllBytes(file);
        // In a file of 100,000 bytes, the shares 0.3 and 0.2 overwrite 20,000 bytes from 30,000
        // on, while 0 and 0.01 hit only the start with the header. Together the shares may not
        // exceed 1, or Array.Fill throws.
        Array.Fill(bytes, (byte)0xAB, (int)(from * bytes.Length), (int)(length * bytes.Length));
        File.WriteAllBytes(file, bytes);

        await family.StartService();

        Assert.Equal(bytes, File.ReadAllBytes(family.Service.Rescue!.DamagedFile!));
        Assert.Equal((tickets, "farm 1"), (await family.Tickets(), await family.Position()));
        // The second start finds sound data and must still report the rescue, since a restart is
        // no answer. The restart after GoOn shows that the answer itself was stored.
        await family.Restart();
        Assert.NotNull(family.Service.Rescue); // Nobody has answered yet.
        Assert.True(family.Service.GoOn());
        await family.Restart();
        Assert.Null(family.Service.Rescue);
    }

    /// <summary>Children close the question, or the game plays on behind it.</summary>
    [Fact]
    public async Task Parents_who_never_answer_lose_no_day_and_see_all_their_children()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        var second = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        // A deactivated child without stars still has to be shown to the parents. It is the 0
        // behind the 5 in Saved.
        await family.Call<PsProfile.DeactivateResponse>(new PsProfile.DeactivateRequest { ProfileUuid = second });
        await family.Service.DisposeAsync();
        File.WriteAllText(FileOf(family), "nonsense");
        await family.StartService();
        for (var day = 0; day < 12; day++)
        {
            // Twelve days are more than the seven for which copies are otherwise kept, so the day
            // with 3 stars would be gone if the open question didn't hold it. Farm 2 counts once
            // however often it is played: 3 + 2 = 5.
            family.Clock.Step(TimeSpan.FromDays(1));
            await family.Play("farm", 2, stars: 2);
            await family.Restart();
        }

        Assert.Equal([5, 0], family.Service.Rescue!.Saved.Select(static child => child.Stars));
        Assert.Contains(family.Service.Rescue.Days, static day => day.Children[0].Stars == 3);
    }

    /// <summary>Today's copy has more than what lies in the place of the data.</summary>
    [Theory]
    [InlineData("empty")]
    [InlineData("gone")]
    [InlineData("older")]
    public async Task A_copy_is_not_lost_to_data_that_hold_less(string damage)
    {
        await using var family = await Family.Start();
        await family.Service.DisposeAsync();
        var file = FileOf(family);
        // Only "older" puts back a sound database, that of the same day before the game. It opens
        // without an error, so the loss shows only in comparison with the copy. The other two
        // cases write an empty file, which "gone" then deletes.
        var older = damage == "older" ? File.ReadAllBytes(file) : [];
        await family.StartService();
        await family.Play("farm", 1, stars: 3);
        await family.Service.DisposeAsync();
        File.WriteAllBytes(file, older);
        if (damage == "gone")
        {
            File.Delete(file);
        }

        await family.StartService();

        Assert.Equal(3, family.Service.Rescue!.Saved.Single().Stars); // The parents are asked.
        Assert.Equal("farm 1", await family.Position());
    }

    /// <summary>What was won since the last copy stands in the log, which is nothing by itself.</summary>
    [Theory]
    [InlineData("gone")]
    [InlineData("nonsense")]
    public async Task After_the_power_went_the_file_itself_may_be_lost_too(string file)
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        // The restart stands between the games, so whatever was stored by then has 3 stars. The 5
        // expected below need the second game too.
        await family.Restart();
        await family.Play("farm", 2, stars: 2);
        var tickets = await family.Tickets();
        // SwitchOff is handed the closing as a function instead of finding the service closed.
        // When its last connection closes, SQLite normally moves the log into the file and deletes
        // it, and then there would be no log to rescue from.
        await Accident.SwitchOff(family.DataFolder, () => family.Service.DisposeAsync().AsTask());
        // The name of the case is also the text written. For "gone" the file is deleted right
        // afterwards.
        File.WriteAllText(FileOf(family), file);
        if (file == "gone")
        {
            File.Delete(FileOf(family));
        }

        await family.StartService();

        Assert.True(family.Service.Rescue!.IsDamage);
        Assert.Equal((5, tickets, "farm 2"), (family.Service.Rescue.Saved.Single().Stars, await family.Tickets(), await family.Position()));
    }

    [Fact]
    public async Task A_rescue_that_breaks_off_is_done_anew()
    {
        await using var family = await Family.Start();
        // The game comes after yesterday's copy, and SpoilToday removes today's, so the 3 stars at
        // the end can only come out of the damaged file.
        await SpoilToday(family, () => family.Play("farm", 1, stars: 3));
        var damaged = File.ReadAllBytes(FileOf(family));

        // There is no place for the new data.
        var inTheWay = Directory.CreateDirectory(Path.Combine(family.DataFolder, "family-rescued.db", "full")).Parent!;
        // A folder with something in it stands under the name of the new file, which therefore
        // can't be written. The damaged file has to be in its place unchanged after this failure,
        // because the next start reads it again.
        await Assert.ThrowsAnyAsync<StartException>(() => family.StartService());
        Assert.Equal(damaged, File.ReadAllBytes(FileOf(family)));
        inTheWay.Delete(recursive: true);
        await family.StartService();

        Assert.Equal(3, family.Service.Rescue!.Saved.Single().Stars);
    }

    [Fact]
    public async Task What_can_still_be_read_is_newer_than_the_last_good_day()
    {
        await using var family = await Family.Start();
        var tickets = 0;
        // The tickets are noted inside the callback, while the service still runs on readable
        // data. When SpoilToday returns, it is stopped and the file is spoiled.
        await SpoilToday(family, async () =>
        {
            await family.Play("farm", 1, stars: 3);
            await family.Play("farm", 2, stars: 2);
            await family.Claim("farm");
            tickets = await family.Tickets();
        });

        await family.StartService();

        Assert.NotNull(family.Service.Rescue);
        Assert.Equal((tickets, "forest 0"), (await family.Tickets(), await family.Position()));
    }

    [Fact]
    public async Task The_family_may_go_on_from_an_earlier_day_and_what_was_saved_stays_too()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        await family.Restart();
        family.Clock.Step(TimeSpan.FromDays(1));
        await family.Play("farm", 2, stars: 3);
        var tickets = await family.Tickets();
        await family.Service.DisposeAsync();
        File.WriteAllText(FileOf(family), "nonsense");

        await family.StartService();

        var rescue = family.Service.Rescue!; // The data were damaged.
        Assert.Equal((6, tickets), (rescue.Saved.Single().Stars, rescue.Saved.Single().Tickets));
        var yesterday = Assert.Single(rescue.Days);
        Assert.Equal(3, yesterday.Children.Single().Stars);
        // This raises the saved state from 6 to 9 stars before the earlier day is chosen. Those 9
        // are what must still be offered at the end.
        await family.Play("forest", 3, stars: 3); // Nobody has answered yet.
        Assert.True(family.Service.GoOnFrom(yesterday));
        Assert.Equal("farm 1", await family.Position());

        // What they left behind doesn't come back by itself, and can be chosen however long they play on.
        for (var day = 0; day < 9; day++)
        {
            // Nine days are more than the seven of ordinary copies, so the state left behind must
            // be kept apart from them. Farm 1 with three stars again adds none, which is why Saved
            // has 3 at the end.
            family.Clock.Step(TimeSpan.FromDays(1));
            await family.Restart();
            await family.Play("farm", 1, stars: 3);
        }

        await family.Service.DisposeAsync();
        File.WriteAllText(FileOf(family), "nonsense");
        await family.StartService();
        Assert.Equal(3, family.Service.Rescue!.Saved.Single().Stars);
        Assert.Contains(family.Service.Rescue.Days, static day => day.Children.Single().Stars == 9);
    }

    /// <summary>Parents would take the day with more tickets, and lose what they were spent on.</summary>
    [Fact]
    public async Task A_day_before_tickets_were_spent_is_not_offered()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        await family.Restart();
        var tickets = await family.Tickets();
        // The game costs 5 tickets, and ending it with three stars brings none, so exactly 5 are
        // missing below. The state before it has more tickets and must not appear among the days.
        await family.End(await family.Launch(2, cost: 5), stars: 3);
        await family.Restart();
        await family.Service.DisposeAsync();
        File.WriteAllText(FileOf(family), "nonsense");

        await family.StartService();

        Assert.Equal(tickets - 5, family.Service.Rescue!.Saved.Single().Tickets);
        Assert.Empty(family.Service.Rescue.Days);
    }

    /// <summary>Nothing names the account any more, but the children are there.</summary>
    [Fact]
    public async Task A_computer_that_lost_its_name_gets_its_only_family_back()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        await family.Service.DisposeAsync();
        // Without copies, the children can only be found through what the file still holds beside
        // its spoiled table of accounts.
        Directory.Delete(Path.Combine(family.DataFolder, "good-days"), recursive: true);
        Spoil(FileOf(family), "accounts");
        await family.StartService();

        Assert.True(family.Service.GiveFamilyTo("a new name"));

        var login = await family.Call<AcAccount.LoginResponse>(new AcAccount.LoginRequest { Username = "a new name", UsernameType = AcAccount.UsernameType.DeviceId });
        Assert.Contains(family.Child, login.ProfileUuids);
        // The position has to be asked for by the account of the new name, so its token replaces
        // the one from before.
        family.Token = login.Token;
        Assert.Equal("farm 1", await family.Position());
    }

    /// <summary>There are no copies, and what the children were is only noted from the last start, or not even that.</summary>
    [Theory]
    [InlineData("", "Explorer")]
    [InlineData("Mia", "Mia")]
    public async Task Children_whose_rows_are_lost_are_there_with_all_they_have_won(string named, string name)
    {
        await using var family = await Family.Start();
        if (named.Length > 0)
        {
            await family.Call<PsProfile.UpdateResponse>(new PsProfile.UpdateRequest { ProfileUuid = family.Child, ProfileDetails = new() { FirstName = named } });
            // Only the restart gets the name noted outside the table that is spoiled below. Where
            // no name was given, "Explorer" is expected.
            await family.Restart();
        }

        await family.Play("farm", 1, stars: 3);
        var (first, tickets) = (family.Child, await family.Tickets());
        var second = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        // Besides its creation, this is all that happens to the second child. It has played
        // nothing and must be found again all the same.
        await family.Call<PsHamster.InitializeResponse>(new PsHamster.InitializeRequest { ProfileUuid = second });
        await family.Service.DisposeAsync();
        Directory.Delete(Path.Combine(family.DataFolder, "good-days"), recursive: true);
        Spoil(FileOf(family), "profiles");

        await family.StartService();

        var account = await family.Call<AcAccount.GetResponse>(new AcAccount.GetRequest());
        // Both sides are sorted, so the test asks that no child is missing or added, not that
        // their order survives.
        Assert.Equal(new[] { first, second }.Order(), account.ProfileUuids.Order());
        Assert.Equal((tickets, "farm 1"), (await family.Tickets(), await family.Position()));
        var children = await family.Call<PsProfile.GetResponse>(new PsProfile.GetRequest { ProfileUuids = { first } });
        Assert.Equal(name, children.Profiles[first].ProfileDetails.FirstName);
    }

    /// <summary>The log of a deleted file is all that is kept of it, and must not be in the way of what is kept next.</summary>
    [Fact]
    public async Task Two_accidents_on_one_day_lock_nobody_out()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        await family.Service.DisposeAsync();
        // Both accidents happen on the same day in the same folder, so the second rescue meets
        // whatever the first has put aside. The service is stopped at the end of a round to leave
        // the file free for the next.
        foreach (var accident in new Action<string>[] { File.Delete, static file => File.WriteAllText(file, "") })
        {
            accident(FileOf(family));
            // The text is no valid log. It lies beside a file that is missing in the first round
            // and empty in the second.
            File.WriteAllText(FileOf(family) + "-wal", "of a game that was killed");
            await family.StartService();
            Assert.Equal("farm 1", await family.Position());
            await family.Service.DisposeAsync();
        }
    }

    /// <summary>Another program made itself an account with a child, and somebody else has a password.</summary>
    [Fact]
    public async Task A_computer_that_lost_its_name_gets_everybody_who_has_played_on_it()
    {
        await using var family = await Family.Start();
        // The answer is false while nothing is lost, and again at the end for a name that has just
        // got its family.
        Assert.False(family.Service.GiveFamilyTo(Family.Seed));
        await family.Play("farm", 1, stars: 3);
        await TakeFace();
        var first = family.Child;
        // Join makes another child the current one, so the first is remembered before. Both have
        // played and both have taken the same face, which matters when they come into one account.
        await family.Join("after the name was lost before");
        var second = family.Child;
        await TakeFace();
        await family.Play("farm", 1, stars: 3);
        // This child never plays, which sets it apart from the first two and keeps it out of the
        // new account.
        await family.Join("another program");
        var stranger = family.Child;
        await family.Call<AcAccount.CreateTestAccountResponse>(new AcAccount.CreateTestAccountRequest { Username = "mum@example.com", Password = "swordfish" });
        family.Token = (await family.Call<AcAccount.LoginResponse>(new AcAccount.LoginRequest { Username = "mum@example.com", Password = "swordfish" })).Token;
        // Mum's child has played as well, so only its account with a password keeps it from being
        // handed over.
        family.Child = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        await family.Play("farm", 1, stars: 3);

        Assert.True(family.Service.GiveFamilyTo("a new name"));

        var login = await family.Call<AcAccount.LoginResponse>(new AcAccount.LoginRequest { Username = "a new name", UsernameType = AcAccount.UsernameType.DeviceId });
        // One other child stands in front in the new account. Behind it come exactly the two who
        // have played, the older account first.
        Assert.Equal([first, second], login.ProfileUuids.Skip(1));
        // The comparison above leaves out the first entry, and this covers it.
        Assert.DoesNotContain(stranger, login.ProfileUuids);
        // The token is still Mum's here. It is changed only afterwards, to look at the children
        // under the new name.
        Assert.Equal("farm 1", await family.Position()); // Mum's child is where it was.
        Assert.False(family.Service.GiveFamilyTo("a new name"));
        family.Token = login.Token;
        var faces = await family.Call<PsProfile.GetResponse>(new PsProfile.GetRequest { ProfileUuids = { first, second } });
        // Both had chosen "2", so one of them must have got another face for the two to be told
        // apart.
        Assert.Equal(2, faces.Profiles.Values.Select(static child => child.ProfileDetails.Avatar).Distinct().Count());

        // The child is looked up when this is called, so the same function serves the first and
        // then the second.
        Task TakeFace() => family.Call<PsProfile.UpdateResponse>(new PsProfile.UpdateRequest { ProfileUuid = family.Child, ProfileDetails = new() { Avatar = "2" } });
    }

    [Fact]
    public async Task Copies_are_kept_for_seven_days_of_play_however_the_clock_jumps()
    {
        await using var family = await Family.Start();
        for (var day = 0; day < 9; day++)
        {
            // The fifth round goes back 2000 days and the others go on by one. The newest copies
            // thus bear older dates than the first ones, and clearing up by date alone would
            // delete the wrong days.
            family.Clock.Step(TimeSpan.FromDays(day == 4 ? -2000 : 1));
            await family.Play("farm", 1, stars: 3);
            await family.Restart();
        }

        await family.Service.DisposeAsync();
        var copies = Directory.GetFiles(Path.Combine(family.DataFolder, "good-days")).Select(Path.GetFileName).Order().ToArray();
        // The last 13 characters are the date with ".db", 10 + 3. What stands before them tells
        // the days of play apart, and copies that share it count as one.
        Assert.Equal(7, copies.Select(static copy => copy![^13..]).Distinct().Count());
        // The last name in order has the present date in spite of the jump, so the part before the
        // date must be what sorts the copies.
        Assert.EndsWith($"{family.Clock.GetLocalNow():yyyy-MM-dd}.db", copies[^1]);
    }

    /// <summary>One of a child's details is unreadable. Its stars stand elsewhere.</summary>
    [Fact]
    public async Task One_damaged_child_closes_the_game_to_nobody()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        await family.Service.DisposeAsync();
        // Without a WHERE the values change in all rows of both tables. The pages stay sound, so
        // SQLite itself finds no damage, unlike after Spoil.
        Do(FileOf(family), "UPDATE profiles SET details = x'FFFFFFFF'; UPDATE accounts SET details = x'FFFFFFFF'");

        await family.StartService();

        await family.Call<AcAccount.GetResponse>(new AcAccount.GetRequest());
        Assert.Equal("farm 1", await family.Position());
    }

    /// <summary>No file may grow beyond a size, which the service feels like a disk without room.</summary>
    [Fact]
    public async Task A_full_disk_is_noticed_before_a_child_plays_and_has_a_code_of_its_own_afterwards()
    {
        await using var family = await Family.Start();
        await family.Service.DisposeAsync();
        using (var full = StartWithRoomFor(kilobytes: 100))
        {
            // What was kept for this day is there, so the game opens.
            var greeting = (await full.StandardOutput.ReadLineAsync())!;
            // The service now runs in a process of its own and tells its address in its first
            // line. Requests of the family have to go there from here on.
            family.Address = greeting.Split(' ').Single(static word => word.StartsWith("http", StringComparison.Ordinal)).TrimEnd('.');
            var refusal = 0;
            for (var i = 0; i < 100 && refusal == 0; i++)
            {
                // The letter changes with each message, so neighbours differ. One round of the
                // alphabet makes 234,000 characters, more than twice the 102,400 bytes a file may
                // have, and the loop ends at the first refusal.
                var request = new AcSupport.InquiryRequest { Message = new string((char)('a' + (i % 26)), 9000) };
                refusal = (await family.Post("/ws/account/v1.0/rpc/Support/SubmitInquiry/init", request.ToByteArray())).Error?.Code ?? 0;
            }

            Assert.Equal(123507, refusal);
            // The process is killed rather than asked to stop, and waited for, since the next one
            // works in the same folder.
            full.Kill(entireProcessTree: true);
            await full.WaitForExitAsync();
        }

        using var next = StartWithRoomFor(kilobytes: 100);
        await next.WaitForExitAsync();
        Assert.Equal(1, next.ExitCode);

        // Bash counts the limit in units of 1024 bytes. Ignoring XFSZ turns a write beyond it into
        // an error instead of the end of the process, and this carries over through exec, which
        // also makes the exit code that of the service. The second "bash" is only $0, so the paths
        // arrive in "$@". Write-xor-execute is off because the runtime maps a large shared memory
        // file for it, which would fall under the same limit.
        Process StartWithRoomFor(int kilobytes) => Process.Start(new ProcessStartInfo("bash")
        {
            ArgumentList = { "-c", $"trap '' XFSZ; ulimit -f {kilobytes}; exec dotnet \"$@\"", "bash", Path.Combine(AppContext.BaseDirectory, "local-service.dll"), "0", Family.PackFolder, family.DataFolder },
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_EnableDiagnostics"] = "0", ["DOTNET_EnableWriteXorExecute"] = "0" },
        })!;
    }

    private static string FileOf(Family family) => Path.Combine(family.DataFolder, "family.db");

    /// <summary>After a day of play its copy is of no use either, only that of yesterday, and the table of sessions is full of holes.</summary>
    private static async Task SpoilToday(Family family, Func<Task> play)
    {
        // The copy is read before the play, because all copies are deleted after it and only this
        // one is written back. The table is spoiled last, with the service stopped, so no start in
        // between can repair it or copy it.
        await family.Service.DisposeAsync();
        family.Clock.Step(TimeSpan.FromDays(1));
        // The names sort by age, so the greatest is the newest copy. At least one must exist, or
        // there is nothing to read.
        var yesterday = Directory.GetFiles(Path.Combine(family.DataFolder, "good-days")).Max(StringComparer.Ordinal)!; // Somebody has played.
        var bytes = File.ReadAllBytes(yesterday);
        await family.StartService();
        await play();
        await family.Service.DisposeAsync();
        Directory.GetFiles(Path.Combine(family.DataFolder, "good-days")).ToList().ForEach(File.Delete);
        File.WriteAllBytes(yesterday, bytes);
        Spoil(FileOf(family), "tokens");
    }

    /// <summary>Fills the first page of a table with nonsense.</summary>
    private static void Spoil(string file, string table)
    {
        // SQLite counts pages from 1, so page 5 of 4096 bytes begins at 16,384. For a table that
        // doesn't exist the query gives null, which becomes page 0, and the seek to a negative
        // place throws.
        var page = Convert.ToInt32(Do(file, $"SELECT rootpage FROM sqlite_master WHERE name = '{table}'"));
        var size = Convert.ToInt32(Do(file, "PRAGMA page_size"));
        // OpenWrite doesn't shorten the file, so the pages before and after this one stay as they
        // are, including the list of tables on the first.
        using var stream = File.OpenWrite(file);
        stream.Seek((page - 1) * size, SeekOrigin.Begin);
        stream.Write([.. Enumerable.Repeat((byte)0xAB, size)]);
    }

    private static object? Do(string file, string sql)
    {
        // Without pooling, the file is really closed when the connection is disposed, and can then
        // be overwritten directly or opened by the service.
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }
}
