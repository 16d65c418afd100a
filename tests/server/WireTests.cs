using System.Net;
using Google.Protobuf;
using System.Text;

namespace Kivo.Server.Tests;

public class WireTests
{
    [Theory]
    [InlineData("/ws/profile/v1.0/rpc/Profile/Get/init", "FF FF", 400)]
    [InlineData("/ws/profile/v1.0/rpc/Profile/Activate/init", "", 404)]
    [InlineData("/ws/profile/v1.0/rpc/Profile/Fly/init", "", 404)]
    [InlineData("/ws/learningpath/v1.0/rpc/Activity/GetContent/init", "08 01", 404)]
    [InlineData("/ws/learningpath/v2.0/rpc/Activity/GetContent/init", "08 63", 404)]
    [InlineData("/ws/profile/v1.0/rpc/Path/GetProgress/init", "80", 117117)]
    public async Task What_can_not_be_done_is_refused_in_the_envelope(string path, string body, int code)
    {
        await using var family = await Family.Start();
        var reply = await family.Post(path, Convert.FromHexString(body.Replace(" ", "")));
        Assert.False(reply.Success);
        Assert.Equal(code, reply.Error.Code);
        Assert.NotEmpty(reply.Error.Message);
    }

    [Theory]
    [InlineData("account/v1.0", "Resource/Enumerate Session/Validate Session/ValidateAppVersion Account/CreateTestAccount Account/CreateFreemiumAccount Account/Login Account/Logout Account/Update Account/Get Account/CompleteOnboarding Support/SubmitInquiry")]
    [InlineData("profile/v1.0", "Profile/Get Profile/Update Profile/Deactivate Profile/CreateChild Profile/CreateDefaultChild Profile/CreateOwner Lesson/GetProgress Lesson/EarnPrize Lesson/SetProgressByLessonSequence Lesson/GetIncompletePastLessons Lesson/GetIncompleteActivities Lesson/GetProgressByLessonSequence Path/GetProgress Path/CompleteUnit ActivitySession/Start ActivitySession/End ActivitySession/RecordWordScore Activity/GetStarsEarned Activity/Skip")]
    [InlineData("learningpath/v1.0", "Resource/Enumerate Path/Get Path/GetByLocale Path/GetLessonIdBySequence Lesson/GetInfo Environment/Get ActivityArea/Enumerate ActivityArea/Get ActivityArea/EnumerateActivities")]
    [InlineData("learningpath/v2.0", "Activity/GetContent")]
    [InlineData("communication/v1.0", "Resource/Enumerate Announcement/Enumerate")]
    public async Task The_game_finds_its_operations_where_it_looks_for_them(string service, string operations)
    {
        await using var family = await Family.Start();
        foreach (var operation in operations.Split(' '))
        {
            var reply = await family.Post($"/ws/{service}/rpc/{operation}/init", [0x80]);
            Assert.DoesNotContain("is not served", reply.Error?.Message ?? "");
            Assert.NotEqual(500, reply.Error?.Code);
        }
    }

    [Fact]
    public void No_subsystem_is_forgotten() => Assert.Equivalent(
        typeof(ISubsystem).Assembly.GetTypes().Where(static type => type.IsClass && type.IsAssignableTo(typeof(ISubsystem))),
        SubsystemAttribute.MakeAll().Select(static subsystem => subsystem.GetType()),
        strict: true);

    [Fact]
    public async Task Every_address_the_game_is_told_leads_somewhere()
    {
        await using var family = await Family.Start();
        var places = (await family.Call<AcResource.EnumerateResponse>(new AcResource.EnumerateRequest())).ExternalUrls;
        string[] pages =
        [
            places.ParentSectionUrl, places.CustomerSupportUrl, places.ErrorPageUrl, places.KillswitchUrl,
            places.DownloadAppUrl.Win, family.Address + "/terms", family.Address + "/privacy",
        ];
        foreach (var page in pages)
        {
            using var reply = await family.Send(HttpMethod.Get, new Uri(page).PathAndQuery);
            Assert.Contains("<h1>", await reply.Content.ReadAsStringAsync());
        }

        var learning = await family.Call<LpResource.EnumerateResponse>(new LpResource.EnumerateRequest());
        var thumbnail = learning.ApiDomains.CdnRootUrl + learning.ContentPaths.ThumbnailUrl.Replace("{{activity_id}}", "1");
        using var picture = await family.Send(HttpMethod.Head, new Uri(thumbnail).PathAndQuery);
        Assert.Equal((HttpStatusCode.OK, 10), (picture.StatusCode, picture.Content.Headers.ContentLength));
        Assert.Equal(family.Clock.GetUtcNow().ToUnixTimeSeconds(), learning.ReferenceTimestamp);
    }

    [Theory]
    [InlineData("/content/thumbnails/1.png", "", 200, "0123456789")]
    [InlineData("/content/thumbnails/1.png", "bytes=2-4", 206, "234")]
    [InlineData("/content/thumbnails/1.png", "bytes=7-", 206, "789")]
    [InlineData("/content/thumbnails/1.png", "bytes=-2", 206, "89")]
    [InlineData("/content/thumbnails/1.png", "bytes=8-99", 206, "89")]
    [InlineData("/content/thumbnails/1.png", "bytes=10-", 416, "")]
    [InlineData("/content/thumbnails/2.png", "", 404, "")]
    [InlineData("/content/thumbnails", "", 404, "")]
    [InlineData("/content/..%2Flessons.json", "", 404, "")]
    [InlineData("/content/%2e%2e/lessons.json", "", 404, "")]
    [InlineData("/content/..%5Clessons.json", "", 404, "")]
    [InlineData("/content//etc/passwd", "", 404, "")]
    public async Task Files_are_given_whole_or_in_part_but_only_from_their_folder(string path, string range, int status, string text)
    {
        await using var family = await Family.Start();
        using var reply = await family.Send(HttpMethod.Get, path, range: range);
        Assert.Equal((status, text), ((int)reply.StatusCode, await reply.Content.ReadAsStringAsync()));
    }

    [Fact]
    public async Task A_page_of_the_web_can_not_call_under_a_name_of_its_own()
    {
        await using var family = await Family.Start();
        using var game = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Get, family.Address + "/parents") { Headers = { Host = "toys.example" } };
        using var reply = await game.SendAsync(request);
        Assert.Equal(HttpStatusCode.Forbidden, reply.StatusCode);
    }

    [Fact]
    public async Task The_login_page_opens_the_game_with_a_session()
    {
        await using var family = await Family.Start();
        async Task<string> Send(string action, string password)
        {
            using var form = new FormUrlEncodedContent(new Dictionary<string, string>
            {
                ["name"] = "mum@example.com",
                ["password"] = password,
                ["do"] = action,
            });
            using var reply = await family.Send(HttpMethod.Post, "/login/", form);
            return await reply.Content.ReadAsStringAsync();
        }

        await Send("create", "swordfish");
        Assert.DoesNotContain("kivo://", await Send("open", "wrong"));
        var link = (await Send("open", "swordfish")).Split('"').Single(text => text.StartsWith("kivo://login?", StringComparison.Ordinal));
        var token = Uri.UnescapeDataString(link).Split('"')[3];
        var session = await family.Call<AcSession.ValidateResponse>(new AcSession.ValidateRequest { ExternalToken = token });
        Assert.Equal(token, session.Token);
    }

    [Theory]
    [InlineData("/login", "Sign in")]
    [InlineData("/ws/log/v1.0/json/Event/Log/init", "{\"success\":false,\"payload\":{}}")]
    public async Task What_should_be_a_form_and_is_none_gets_an_answer(string path, string answer)
    {
        await using var family = await Family.Start();
        using var reply = await family.Send(HttpMethod.Post, path, new StringContent("x"));
        Assert.Contains(answer, await reply.Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task Events_are_written_once_as_the_game_sends_them()
    {
        await using var family = await Family.Start();
        await family.SendLog("Event/Log", """{"events":[{"event_type":"app.properties","log_uuid":"u-1"},{"event_type":"area.change","log_uuid":"u-2"}]}""");
        await family.Restart();
        await family.SendLog("Event/Log", """{"events":[{"event_type":"area.change","log_uuid":"u-2"},{"event_type":"café","log_uuid":"u-3"}]}""");
        await family.SendLog("Event/Log", """{"events":{"event_type":"alone","log_uuid":"u-4"}}""");
        await family.SendLog("Error/Log", """{"log_level":"ERROR","message":"A picture is missing."}""");
        Assert.Equal(
            [
                """{"event_type":"app.properties","log_uuid":"u-1"}""", """{"event_type":"area.change","log_uuid":"u-2"}""", """{"event_type":"café","log_uuid":"u-3"}""",
                """{"event_type":"alone","log_uuid":"u-4"}""",
            ],
            File.ReadAllLines(Path.Combine(family.DataFolder, "events.jsonl")));
        Assert.Contains("A picture is missing.", Assert.Single(File.ReadAllLines(Path.Combine(family.DataFolder, "errors.jsonl"))));
    }

    [Fact]
    public async Task Two_games_write_into_one_record_of_events()
    {
        await using var family = await Family.Start();
        await using var second = await LocalService.Start(new LocalServiceOptions { DataFolder = family.DataFolder });
        await Task.WhenAll(new[] { family.Address, second.Address }.Select(async address =>
        {
            using var game = family.Beside(address);
            for (var i = 0; i < 50; i++)
            {
                await game.SendLog("Event/Log", $$"""{"events":[{"log_uuid":"{{address}} {{i}}."}]}""");
            }
        }));
        Assert.Equal(100, File.ReadAllLines(Path.Combine(family.DataFolder, "events.jsonl")).Distinct().Count());
    }

    [Theory]
    [InlineData("\"environment\": \"japan_1\"", "\"enviroment\": \"japan_1\"", "lessons.json, paths 1, units 1: \"environment\" needs a text.")]
    [InlineData("\"chest\": { \"tickets\": 2 }", "\"chests\": {}", "lessons.json, paths 1, units 1, lessons 2: there is no \"chests\" here.")]
    [InlineData("\"activities\": [3]", "\"activities\": [3, 3]", "lessons.json: lesson \"forest\" has an activity twice.")]
    [InlineData("\"id\": \"forest\"", "\"id\": \"farm\"", "lessons.json: lesson \"farm\" stands there twice; an id is used once.")]
    [InlineData("\"categories\": [\"things\"]", "\"categories\": [\"toys\"]", "lessons.json: activity 2 of area \"puzzle_house\" names the category \"toys\", which the area does not have.")]
    public async Task A_mistake_in_the_pack_is_told_with_its_place(string right, string wrong, string message)
    {
        var folder = Directory.CreateTempSubdirectory("pack").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "activities"));
        foreach (var file in Directory.GetFiles(Path.Combine(Family.PackFolder, "activities")))
        {
            File.Copy(file, Path.Combine(folder, "activities", Path.GetFileName(file)));
        }

        var lessons = await File.ReadAllTextAsync(Path.Combine(Family.PackFolder, "lessons.json"));
        Assert.Contains(right, lessons);
        // Some editors put a mark before the first letter.
        await File.WriteAllTextAsync(Path.Combine(folder, "lessons.json"), lessons.Replace(right, wrong), Encoding.UTF8);
        var failure = await Assert.ThrowsAsync<Learning.ContentPackException>(
            () => LocalService.Start(new LocalServiceOptions { DataFolder = folder, ContentFolder = folder }));
        Assert.Equal(message, failure.Message);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Lost_and_damaged_activities_keep_their_places_and_nobody_from_the_others()
    {
        await using var family = await Family.Start();
        var folder = Path.Combine(family.DataFolder, "pack");
        Directory.CreateDirectory(Path.Combine(folder, "activities"));
        await File.WriteAllTextAsync(Path.Combine(folder, "lessons.json"), """
            { "locale": "en-US", "paths": [{ "id": "p", "title": "P", "units": [{ "environment": "japan_1", "lessons": [{ "id": "l", "title": "L", "activities": [1, 2, 3, 4] }] }] }] }
            """);
        var puzzle = await File.ReadAllTextAsync(Path.Combine(Family.PackFolder, "activities", "1.json"));
        string[] files = [puzzle, puzzle[..(puzzle.Length / 2)], ""]; // The fourth is lost.
        for (var i = 0; i < files.Length; i++)
        {
            await File.WriteAllTextAsync(Path.Combine(folder, "activities", $"{i + 1}.json"), files[i]);
        }

        var log = new List<string>();
        await using var service = await LocalService.Start(new LocalServiceOptions { DataFolder = family.DataFolder, ContentFolder = folder, Log = log.Add });
        Assert.Equal(["activities/2.json", "activities/3.json", "lessons.json"], log.Select(static line => line.Split(':')[0]));
        using var game = family.Beside(service.Address);
        var lesson = (await game.Call<LpLesson.GetInfoResponse>(new LpLesson.GetInfoRequest { LessonIds = { "l" } })).Lessons["l"];
        Assert.All(lesson.Nodes.Activity, static node => Assert.True(Rules.ActivityKinds.Contains(node.ActivityType)));
        Assert.Equal(lesson.Nodes.Activity[0].ActivityType, lesson.Nodes.Activity[1].ActivityType);
        await game.Open(1);
        foreach (var lost in (int[])[2, 3, 4])
        {
            Assert.Equal(500, await game.Refusal(new LpActivityV2.GetContentRequest { ActivityId = lost }));
            Assert.Contains($"activities/{lost}.json", log[^1]);
        }
    }

    [Fact]
    public async Task A_content_that_breaks_a_rule_is_refused_until_it_is_mended_and_the_log_says_what_it_needs()
    {
        await using var family = await Family.Start();
        var folder = Path.Combine(family.DataFolder, "pack");
        Directory.CreateDirectory(Path.Combine(folder, "activities"));
        await File.WriteAllTextAsync(Path.Combine(folder, "lessons.json"), """{ "locale": "en-US" }""");
        var puzzle = await File.ReadAllTextAsync(Path.Combine(Family.PackFolder, "activities", "1.json"));
        var file = Path.Combine(folder, "activities", "1.json");
        await File.WriteAllTextAsync(file, puzzle.Replace("\"id\": 1", "\"id\": 2"));

        var log = new List<string>();
        await using var service = await LocalService.Start(new LocalServiceOptions { DataFolder = family.DataFolder, ContentFolder = folder, Log = log.Add });
        using var game = family.Beside(service.Address);
        Assert.Equal(500, await game.Refusal(new LpActivityV2.GetContentRequest { ActivityId = 1 }));
        Assert.Contains("activities/1.json: The pieces of board 1 need to be numbered", Assert.Single(log));

        // Mended beside the running service, it can be played.
        await File.WriteAllTextAsync(file, puzzle);
        File.SetLastWriteTimeUtc(file, File.GetLastWriteTimeUtc(file).AddMinutes(1));
        await game.Open(1);
    }

    /// <summary>Another program of the computer has made itself a child. What it sends would stay for good, and in every copy.</summary>
    [Fact]
    public async Task No_text_of_a_stranger_fills_the_disk()
    {
        await using var family = await Family.Start();
        var (session, endless) = (await family.Launch(1), new string('a', 1001));
        IMessage[] requests =
        [
            new PsActivitySession.RecordWordScoreRequest { ProfileUuid = family.Child, ActivitySessionUuid = new string('a', 3_000_000) },
            new PsActivitySession.RecordWordScoreRequest { ProfileUuid = family.Child, ActivitySessionUuid = "not one of the child's" },
            new PsActivitySession.RecordWordScoreRequest { ProfileUuid = family.Child, ActivitySessionUuid = session, TargetWord = endless },
            new PsProfile.UpdateRequest { ProfileUuid = family.Child, ProfileDetails = new() { FirstName = endless } },
            new PsActivity.SkipRequest { ProfileUuid = family.Child, LessonId = endless },
        ];
        foreach (var request in requests)
        {
            Assert.Equal(400, await family.Refusal(request));
        }

        await family.Call<PsActivitySession.RecordWordScoreResponse>(new PsActivitySession.RecordWordScoreRequest { ProfileUuid = family.Child, ActivitySessionUuid = session, TargetWord = "cat" });
    }
}
