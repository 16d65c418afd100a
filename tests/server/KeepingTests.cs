using System.Diagnostics;
using System.Text;

namespace Kivo.Server.Tests;

public class KeepingTests
{
    [Fact]
    public async Task A_call_sent_again_is_done_once_even_after_a_restart()
    {
        await using var family = await Family.Start();
        family.Service.Troubles.Add(new Trouble { At = "ActivitySession/Start", LosesReply = true, Times = 1 });
        await Assert.ThrowsAsync<HttpRequestException>(() => family.Launch(1, cost: 30, callId: "a call"));
        Assert.Equal(70, await family.Tickets());

        // A game that was closed gives its tickets back.
        await family.Restart();
        Assert.Equal(100, await family.Tickets());

        // Without the kept reply this start would be a launch of its own.
        await family.Open(1);
        await family.Launch(1, cost: 30, callId: "a call");
        Assert.Equal(100, await family.Tickets());

        await family.Open(1);
        await family.Launch(1, cost: 30, callId: "the next call");
        Assert.Equal(70, await family.Tickets());
    }

    [Fact]
    public async Task A_reply_is_kept_for_two_minutes_and_only_for_its_own_operation()
    {
        await using var family = await Family.Start();
        async Task<string> Create() => (await family.Call<PsProfile.CreateDefaultChildResponse>(
            new PsProfile.CreateDefaultChildRequest(), callId: "create")).ProfileUuid;
        var first = await Create();
        family.Clock.Step(TimeSpan.FromSeconds(119));
        Assert.Equal(first, await Create());
        var other = await family.Call<PsProfile.CreateChildResponse>(new PsProfile.CreateChildRequest(), callId: "create");
        Assert.NotEqual(first, other.ProfileUuid);
        family.Clock.Step(TimeSpan.FromSeconds(2));
        Assert.NotEqual(first, await Create());
    }

    [Fact]
    public async Task A_killed_service_keeps_all_it_answered()
    {
        await using var family = await Family.Start();
        await family.Service.DisposeAsync();
        using (var alone = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList = { Path.Combine(AppContext.BaseDirectory, "local-service.dll"), "0", Family.PackFolder, family.DataFolder },
            RedirectStandardOutput = true,
        })!)
        {
            try
            {
                var greeting = (await alone.StandardOutput.ReadLineAsync())!;
                family.Address = greeting.Split(' ').Single(word => word.StartsWith("http", StringComparison.Ordinal)).TrimEnd('.');
                await family.Play("farm", 1, stars: 3);
                await family.Play("farm", 2, stars: 3);
                await family.Claim("farm");
            }
            finally
            {
                alone.Kill();
                await alone.WaitForExitAsync();
            }
        }

        await family.StartService();
        Assert.Equal("forest 0", await family.Position());
        Assert.Equal(100 + 8 + 8 + 3, await family.Tickets());
        Assert.Empty(family.Log);
    }

    [Fact]
    public async Task Two_games_at_once_lose_nothing()
    {
        await using var family = await Family.Start();
        await using var second = await LocalService.Start(
            new LocalServiceOptions { DataFolder = family.DataFolder, ContentFolder = Family.PackFolder });
        await Task.WhenAll(Play(family.Address, 1), Play(second.Address, 2));
        Assert.Equal(100 + (50 * 3), await family.Tickets());

        async Task Play(string address, int activity)
        {
            using var game = family.Beside(address);
            for (var i = 0; i < 25; i++)
            {
                await game.Play("farm", activity, stars: 0);
            }
        }
    }

    [Fact]
    public async Task A_slow_call_does_not_hold_up_the_end()
    {
        await using var family = await Family.Start();
        family.Service.Troubles.Add(new Trouble { At = "Account/Get", Delay = TimeSpan.FromMinutes(1) });
        var slow = family.Call<AcAccount.GetResponse>(new AcAccount.GetRequest());
        var watch = Stopwatch.StartNew();
        await family.Restart();
        Assert.InRange(watch.Elapsed, TimeSpan.Zero, TimeSpan.FromSeconds(40));
        await Assert.ThrowsAsync<HttpRequestException>(() => slow);
        Assert.Equal("farm 0", await family.Position());
    }

    [Fact]
    public async Task A_taken_port_is_told_in_words()
    {
        await using var family = await Family.Start();
        var port = int.Parse(family.Service.Domain.Split(':')[1]);
        var failure = await Assert.ThrowsAsync<StartException>(
            () => LocalService.Start(new LocalServiceOptions { DataFolder = family.DataFolder, Port = port }));
        Assert.Contains("address already in use", failure.Message);
    }


    [Fact]
    public async Task No_secret_and_no_voice_is_on_the_disk()
    {
        await using var family = await Family.Start();
        var login = await family.Call<AcAccount.LoginResponse>(
            new AcAccount.LoginRequest { Username = Family.Seed, UsernameType = AcAccount.UsernameType.DeviceId }, callId: "kept for a while");
        await family.Call<PsActivitySession.RecordWordScoreResponse>(new PsActivitySession.RecordWordScoreRequest
        {
            ProfileUuid = family.Child,
            AudioFile = Google.Protobuf.ByteString.CopyFromUtf8("the child's voice"),
        });
        var disk = string.Concat(Directory.GetFiles(family.DataFolder).Select(file =>
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            using var reader = new StreamReader(stream, Encoding.Latin1);
            return reader.ReadToEnd();
        }));
        Assert.Contains(family.Child, disk);
        Assert.All([login.Token, family.Token, Family.Seed, "voice"], secret => Assert.DoesNotContain(secret, disk));
    }
}
