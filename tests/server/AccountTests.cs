using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;

namespace Kivo.Server.Tests;

public class AccountTests
{
    [Fact]
    public async Task A_device_finds_its_account_again()
    {
        await using var family = await Family.Start();
        var seed = new AcAccount.CreateFreemiumAccountRequest { Username = Family.Seed, UsernameType = AcAccount.UsernameType.DeviceId };
        Assert.Equal(123508, await family.Refusal(seed));

        family.Token = (await family.Call<AcAccount.LoginResponse>(
            new AcAccount.LoginRequest { Username = Family.Seed, UsernameType = AcAccount.UsernameType.DeviceId })).Token;
        var session = await family.Call<AcSession.ValidateResponse>(new AcSession.ValidateRequest { Token = family.Token });
        Assert.Equal(family.Token, session.Token);
        Assert.Contains(family.Child, session.Session.ProfileUuids);

        var stored = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Family.Seed)));
        Assert.Equal(123522, await family.Refusal(new AcAccount.LoginRequest { Username = stored }));
    }

    [Fact]
    public async Task The_parent_comes_first_and_then_the_children_in_their_order()
    {
        await using var family = await Family.Start();
        var second = await family.Call<PsProfile.CreateChildResponse>(new PsProfile.CreateChildRequest
        {
            ProfileDetails = new PsProfile.ProfileDetails { FirstName = "Mia", Birthdate = "2025-03" },
            Level = 2,
        });
        Assert.Equal("2025-03", second.ProfileDetails.Birthdate);

        var account = await family.Call<AcAccount.GetResponse>(new AcAccount.GetRequest());
        Assert.Equal([account.OwnerProfileUuid, family.Child, second.ProfileUuid], account.ProfileUuids);

        var profiles = (await family.Call<PsProfile.GetResponse>(
            new PsProfile.GetRequest { ProfileUuids = { second.ProfileUuid, "unknown", family.Child } })).Profiles;
        Assert.Equal([second.ProfileUuid, family.Child], profiles.Keys);
        Assert.Equal([2, 1], profiles.Values.Select(profile => profile.Level));
    }

    [Fact]
    public async Task A_change_of_one_detail_keeps_the_others()
    {
        await using var family = await Family.Start();
        await family.Call<PsProfile.UpdateResponse>(new PsProfile.UpdateRequest
        {
            ProfileUuid = family.Child,
            ProfileDetails = new PsProfile.ProfileDetails { HasCompletedLpFtue = true },
        });
        var child = (await family.Call<PsProfile.GetResponse>(
            new PsProfile.GetRequest { ProfileUuids = { family.Child } })).Profiles[family.Child].ProfileDetails;
        Assert.True(child.HasCompletedLpFtue);
        Assert.Equal(("Explorer", "en-us", "2025-06"), (child.FirstName, child.ProfileLocale, child.Birthdate));

        await family.Call<AcAccount.CompleteOnboardingResponse>(new AcAccount.CompleteOnboardingRequest());
        var account = await family.Call<AcAccount.UpdateResponse>(
            new AcAccount.UpdateRequest { AccountDetails = new AcAccount.AccountDetails { IsTandcAccepted = true } });
        Assert.True(account.AccountDetails is { IsOnboardingComplete: true, IsTandcAccepted: true });
    }

    [Fact]
    public async Task The_terms_are_asked_for_until_they_are_accepted()
    {
        await using var family = await Family.Start();
        await family.Service.DisposeAsync();
        await family.StartService(new LocalServiceOptions { DataFolder = "", AsksForTerms = static () => true });
        var ask = new AcAccount.GetRequest { IncludeActionItems = true };
        Assert.Equal("is_tandc_accepted", Assert.Single((await family.Call<AcAccount.GetResponse>(ask)).ActionItems).Key);
        await family.Call<AcAccount.UpdateResponse>(
            new AcAccount.UpdateRequest { AccountDetails = new AcAccount.AccountDetails { IsTandcAccepted = true } });
        Assert.Empty((await family.Call<AcAccount.GetResponse>(ask)).ActionItems);
    }

    [Fact]
    public async Task Another_family_and_a_session_that_ended_reach_nothing()
    {
        await using var family = await Family.Start();
        var own = family.Token;
        family.Token = (await family.Call<AcAccount.CreateFreemiumAccountResponse>(new AcAccount.CreateFreemiumAccountRequest
        {
            Username = "neighbour",
            UsernameType = AcAccount.UsernameType.DeviceId,
        })).Token;
        IMessage[] calls =
        [
            new PsPath.GetProgressRequest { ProfileUuid = family.Child },
            new PsLesson.EarnPrizeRequest { ProfileUuid = family.Child, LessonId = "farm", PrizeId = "farm:chest" },
            new PsActivitySession.StartRequest { ProfileUuid = family.Child, ActivityId = 1 },
            new PsProfile.UpdateRequest { ProfileUuid = family.Child },
        ];
        foreach (var call in calls)
        {
            Assert.Equal(117117, await family.Refusal(call));
        }

        family.Token = own;
        await family.Post("/ws/account/v1.0/rpc/Account/Logout/init", [0x80]);
        await family.Post("/ws/account/v1.0/rpc/Account/Logout/init", [0x80]);
        Assert.Equal(123502, await family.Refusal(new AcAccount.GetRequest()));
        Assert.Equal(123502, await family.Refusal(new AcSession.ValidateRequest { Token = own }));
    }

    [Fact]
    public async Task A_password_opens_its_account_and_no_other_does()
    {
        await using var family = await Family.Start();
        await family.Call<AcAccount.CreateTestAccountResponse>(
            new AcAccount.CreateTestAccountRequest { Username = "Mum@example.com", Password = "swordfish" });
        Assert.Equal(123522, await family.Refusal(new AcAccount.LoginRequest { Username = "mum@example.com", Password = "" }));
        Assert.Equal(123522, await family.Refusal(new AcAccount.LoginRequest { Username = "nobody@example.com" }));
        var login = await family.Call<AcAccount.LoginResponse>(
            new AcAccount.LoginRequest { Username = "mum@example.com", Password = "swordfish" });
        Assert.NotEmpty(login.Token);
        Assert.Equal(400, await family.Refusal(new AcAccount.CreateTestAccountRequest { Username = "dad@example.com" }));
    }

    [Fact]
    public async Task Parents_take_a_child_from_the_bench_and_bring_it_back_with_all_its_stars()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        var page = new Uri((await family.Call<AcResource.EnumerateResponse>(new AcResource.EnumerateRequest())).ExternalUrls.ParentSectionUrl).PathAndQuery;
        Assert.DoesNotContain(family.Child, await Read("/parents"));
        Assert.DoesNotContain("Hide", await Read($"{page}&hide={family.Child}"));
        Assert.Contains(family.Child, await Children()); // Nobody else is there.

        await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest());
        Assert.Contains("again, with all stars", await Read($"{page}&hide={family.Child}"));
        Assert.DoesNotContain(family.Child, await Children());
        Assert.Contains("Hide", await Read($"{page}&show={family.Child}"));
        Assert.Contains(family.Child, await Children());
        Assert.Equal("farm 1", await family.Position());

        async Task<string> Read(string address)
        {
            using var reply = await family.Send(HttpMethod.Get, address);
            return await reply.Content.ReadAsStringAsync();
        }

        async Task<IEnumerable<string>> Children() => (await family.Call<AcAccount.GetResponse>(new AcAccount.GetRequest())).ProfileUuids;
    }

    /// <summary>The first faces are those that this family has always seen, with one child hidden.</summary>
    [Fact]
    public async Task A_face_stays_with_its_child_for_good()
    {
        await using var family = await Family.Start();
        await Add();
        await Add();
        await family.Service.DisposeAsync();
        StepTests.Do(
            Path.Combine(family.DataFolder, "family.db"),
            "UPDATE profiles SET uuid = char(96 + number), is_active = number <> 3 WHERE NOT is_owner; UPDATE profiles SET uuid = 'h' WHERE uuid = 'd'");
        Directory.Delete(Path.Combine(family.DataFolder, "good-days"), recursive: true); // They know nobody of these names.
        await family.StartService();
        Assert.Equal(["b 2", "h 3"], await Show());

        await SetShown("c", true);
        Assert.Equal(["b 2", "c 4", "h 3"], await Show());

        await SetShown("b", false);
        await SetShown("c", false);
        for (var i = 0; i < 4; i++) // Otherwise chance might leave the faces of the two alone.
        {
            await Add();
        }

        Assert.Equal("h 3", (await Show())[0]);
        await SetShown("b", true);
        await SetShown("c", true);
        var all = await Show();
        Assert.Equal(["b 2", "c 4", "h 3"], all[..3]);
        Assert.Equal(7, all.Select(static child => child.Split(' ')[^1]).Distinct().Count());

        Task Add() => family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest());

        async Task SetShown(string child, bool isShown)
        {
            var page = new Uri((await family.Call<AcResource.EnumerateResponse>(new AcResource.EnumerateRequest())).ExternalUrls.ParentSectionUrl).PathAndQuery;
            (await family.Send(HttpMethod.Get, $"{page}&{(isShown ? "show" : "hide")}={child}")).Dispose();
        }

        async Task<string[]> Show()
        {
            var account = await family.Call<AcAccount.GetResponse>(new AcAccount.GetRequest());
            var profiles = await family.Call<PsProfile.GetResponse>(new PsProfile.GetRequest { ProfileUuids = { account.ProfileUuids } });
            return [.. profiles.Profiles.Values.Where(static profile => !profile.IsGroupOwner).Select(static child => $"{child.ProfileUuid} {child.ProfileDetails.Avatar}")];
        }
    }

    [Fact]
    public async Task Whoever_guesses_passwords_holds_up_nobody()
    {
        await using var family = await Family.Start();
        await family.Call<AcAccount.CreateTestAccountResponse>(new AcAccount.CreateTestAccountRequest { Username = "mum@example.com", Password = "swordfish" });
        const int Guesses = 20;
        var guesses = Task.WhenAll(Enumerable.Range(0, Guesses).Select(i => family.Refusal(new AcAccount.LoginRequest { Username = "mum@example.com", Password = $"{i}" })));
        var answers = 0;
        for (; !guesses.IsCompleted; answers++)
        {
            await family.Tickets();
        }

        Assert.All(await guesses, static code => Assert.Equal(123522, code));
        // A busy computer slows down both, so no clock is asked. Where a guess is in the way, there are hardly more answers than guesses.
        Assert.InRange(answers, 3 * Guesses, int.MaxValue);
    }

    [Fact]
    public async Task Strangers_neither_fill_the_disk_nor_reach_the_game_from_a_web_page()
    {
        await using var family = await Family.Start();
        using (var foreign = new HttpRequestMessage(HttpMethod.Post, family.Address + "/ws/account/v1.0/rpc/Account/CreateFreemiumAccount/init"))
        {
            foreign.Headers.Add("Origin", "https://elsewhere.example");
            using var browser = new HttpClient();
            Assert.Equal(System.Net.HttpStatusCode.Forbidden, (await browser.SendAsync(foreign)).StatusCode);
        }

        Assert.Equal(400, await family.Refusal(new AcSupport.InquiryRequest { Message = new string('x', 30_000) }));
        family.Token = "";
        Assert.Equal(123502, await family.Refusal(new AcSupport.InquiryRequest { Message = "Hello" }));
        Assert.Equal(400, await family.Refusal(new AcAccount.CreateTestAccountRequest { Username = new string('x', 3_900_000), Password = "swordfish" }));
        var refusals = new List<int>();
        for (var i = 0; i < 30; i++)
        {
            IMessage request = i % 2 == 0
                ? new AcAccount.CreateFreemiumAccountRequest { Username = $"computer {i}", UsernameType = AcAccount.UsernameType.DeviceId }
                : new AcAccount.CreateTestAccountRequest { Username = $"stranger {i}", Password = "swordfish" };
            refusals.Add((await family.Post($"/ws/account/v1.0/rpc/Account/{(i % 2 == 0 ? "CreateFreemiumAccount" : "CreateTestAccount")}/init", request.ToByteArray())).Error?.Code ?? 0);
        }

        Assert.Equal([0, 0], refusals[..2]);
        Assert.Equal([429, 429], refusals[^2..]);
    }

    /// <summary>Every copy holds it, too, and each start reads it.</summary>
    [Fact]
    public async Task No_call_stores_more_than_a_family_needs()
    {
        await using var family = await Family.Start();
        PsProfile.ProfileDetails Called(int letters) => new() { FirstName = new string('x', letters), LastName = new string('x', letters), Avatar = new string('x', letters) };
        Assert.Equal(400, await family.Refusal(new PsProfile.CreateChildRequest { ProfileDetails = Called(1_300_000) }));
        Assert.Equal(400, await family.Refusal(new PsProfile.UpdateRequest { ProfileUuid = family.Child, ProfileDetails = Called(1_300_000) }));
        var refusal = 0;
        for (var i = 0; i < 100 && refusal == 0; i++)
        {
            // The last part says something that nobody knows.
            byte[] child = [.. new PsProfile.CreateChildRequest { ProfileDetails = Called(900) }.ToByteArray(), 0xBA, 0x3E, 0x88, 0x27, .. new byte[5000]];
            refusal = (await family.Post("/ws/profile/v1.0/rpc/Profile/CreateChild/init", child)).Error?.Code ?? 0;
        }

        Assert.Equal(429, refusal);
        for (var i = 0; i < 300; i++)
        {
            await family.Call<AcAccount.LoginResponse>(new AcAccount.LoginRequest { Username = Family.Seed, UsernameType = AcAccount.UsernameType.DeviceId });
        }

        await family.Service.DisposeAsync();
        Assert.InRange(new FileInfo(Path.Combine(family.DataFolder, "family.db")).Length, 0, 300_000);
    }
}
