using System.Net.Http.Headers;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Kivo.Server.Tests;

/// <summary>A game that plays against a real service on this machine: one family, its session and its child.</summary>
internal sealed class Family(string dataFolder) : IAsyncDisposable, IDisposable
{
    private readonly HttpClient _http = new();
    private LocalService? _service;
    private string _pack = PackFolder;

    public LocalService Service => _service ?? throw new InvalidOperationException("The service is stopped.");

    public string DataFolder => dataFolder;

    /// <summary>Where the calls go; a test may send them to another service.</summary>
    public string Address { get; set; } = "";

    public const string Seed = "the device's own name";

    public string Token { get; set; } = "";

    public string Child { get; set; } = "";

    public SteppedClock Clock { get; } = new();

    public List<string> Log { get; } = [];

    public static string PackFolder => Path.Combine(AppContext.BaseDirectory, "pack");

    public static async Task<Family> Start()
    {
        var family = new Family(Directory.CreateTempSubdirectory("family").FullName);
        await family.StartService();
        await family.Join(Seed);
        return family;
    }

    /// <summary>A computer of this name signs in for the first time, and gets a child.</summary>
    public async Task Join(string seed)
    {
        var account = await Call<AcAccount.CreateFreemiumAccountResponse>(new AcAccount.CreateFreemiumAccountRequest { Username = seed, UsernameType = AcAccount.UsernameType.DeviceId });
        Token = account.Token;
        Child = (await Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
    }

    public async Task StartService(LocalServiceOptions? options = null)
    {
        _service = await LocalService.Start((options ?? new LocalServiceOptions { DataFolder = DataFolder }) with
        {
            DataFolder = DataFolder,
            ContentFolder = _pack,
            Clock = Clock,
            Log = Log.Add,
        });
        Address = _service.Address;
    }

    /// <summary>The same family at another service.</summary>
    public Family Beside(string address) => new(DataFolder) { Address = address, Token = Token, Child = Child };

    /// <summary>The same family at another computer, on which nobody has played yet.</summary>
    public Family Elsewhere() => new(Directory.CreateTempSubdirectory("family").FullName) { Token = Token, Child = Child };

    /// <summary>The new service answers where the old one did, as a game that plays on expects.</summary>
    public async Task Restart()
    {
        var port = new Uri(Service.Address).Port;
        await Service.DisposeAsync();
        await StartService(new LocalServiceOptions { DataFolder = DataFolder, Port = port });
    }

    /// <summary>A new version of the game comes, whose lessons differ in one place.</summary>
    public async Task Update(string old, string changed)
    {
        _pack = Path.Combine(DataFolder, "new pack");
        Directory.CreateDirectory(Path.Combine(_pack, "activities"));
        foreach (var file in Directory.GetFiles(Path.Combine(PackFolder, "activities")))
        {
            File.Copy(file, Path.Combine(_pack, "activities", Path.GetFileName(file)), overwrite: true);
        }

        var lessons = await File.ReadAllTextAsync(Path.Combine(PackFolder, "lessons.json"));
        Assert.Contains(old, lessons);
        await File.WriteAllTextAsync(Path.Combine(_pack, "lessons.json"), lessons.Replace(old, changed));
        await Restart();
    }

    public async Task Play(string lesson, int activity, int stars)
    {
        await Open(activity);
        var session = await Launch(activity, lesson: lesson);
        await End(session, stars);
    }

    /// <summary>What an activity's scene does first. Each kind answers with a message of its own.</summary>
    public Task<Any> Open(int activity) => Ask(new LpActivityV2.GetContentRequest { ActivityId = activity });

    public async Task<string> Launch(int activity, int cost = 0, string lesson = "0", string callId = "") =>
        (await Call<PsActivitySession.StartResponse>(
            new PsActivitySession.StartRequest
            {
                ProfileUuid = Child,
                ActivityId = activity,
                LessonId = lesson,
                CostToPlay = cost,
                LearningEnvironment = lesson == "0"
                    ? PsActivityTicketing.LearningEnvironment.FreePlay
                    : PsActivityTicketing.LearningEnvironment.LearningPath,
            },
            callId)).ActivitySessionUuid;

    public Task<PsActivitySession.EndResponse> End(string session, int stars) => Call<PsActivitySession.EndResponse>(
        new PsActivitySession.EndRequest
        {
            ProfileUuid = Child,
            ActivitySessionUuid = session,
            StarsEarned = stars,
            TicketingLevel = PsActivityTicketing.TicketingLevel.High,
        });

    public Task<PsLesson.EarnPrizeResponse> Claim(string lesson) => Call<PsLesson.EarnPrizeResponse>(
        new PsLesson.EarnPrizeRequest { ProfileUuid = Child, LessonId = lesson, PrizeId = lesson + ":chest" });

    public async Task<int> Tickets() => (await Call<PsProfile.GetResponse>(
        new PsProfile.GetRequest { ProfileUuids = { Child } })).Profiles[Child].TicketsCount;

    /// <summary>Lesson and landing place, as in "farm 1".</summary>
    public async Task<string> Position()
    {
        var lesson = (await Call<PsPath.GetProgressResponse>(new PsPath.GetProgressRequest { ProfileUuid = Child })).LessonId;
        var progress = await Call<PsLesson.GetProgressResponse>(
            new PsLesson.GetProgressRequest { ProfileUuid = Child, LessonIds = { lesson } });
        return $"{lesson} {progress.Lessons[lesson].LandingNodeIdx}";
    }

    /// <summary>Sends a request to its operation and gives the reply; fails when the service refuses.</summary>
    public async Task<TReply> Call<TReply>(IMessage request, string callId = "")
        where TReply : IMessage, new() => (await Ask(request, callId)).Unpack<TReply>();

    public async Task<Any> Ask(IMessage request, string callId = "")
    {
        var envelope = await Post(AddressOf(request), request.ToByteArray(), callId);
        Assert.True(envelope.Success, $"refused with {envelope.Error}");
        return envelope.Payload;
    }

    public async Task<int> Refusal(IMessage request)
    {
        var envelope = await Post(AddressOf(request), request.ToByteArray());
        Assert.False(envelope.Success);
        return envelope.Error.Code;
    }

    public async Task<LibraryResponse.ResponseObj> Post(string path, byte[] body, string callId = "")
    {
        using var reply = await Send(HttpMethod.Post, path, new ByteArrayContent(body), callId);
        reply.EnsureSuccessStatusCode();
        return LibraryResponse.ResponseObj.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync());
    }

    public async Task<HttpResponseMessage> Send(HttpMethod method, string path, HttpContent? content = null, string callId = "", string range = "")
    {
        using var request = new HttpRequestMessage(method, Address + path) { Content = content };
        request.Headers.TryAddWithoutValidation("Authorization", Token);
        if (callId.Length > 0)
        {
            request.Headers.Add("Idempotency-Key", callId);
        }

        if (range.Length > 0)
        {
            request.Headers.Range = RangeHeaderValue.Parse(range);
        }

        return await _http.SendAsync(request);
    }

    /// <summary>As the game sends it: bare line feeds, and no dashes after the last boundary.</summary>
    public async Task SendLog(string operation, string json)
    {
        var form = new StringContent($"--mark\nContent-Disposition: form-data; name=\"arguments\"\n\n{json}\n--mark");
        form.Headers.Remove("Content-Type");
        form.Headers.TryAddWithoutValidation("Content-Type", "multipart/form-data; boundary=mark");
        using var reply = await Send(HttpMethod.Post, $"/ws/log/v1.0/json/{operation}/init", form);
        Assert.Equal("""{"success":true,"payload":{}}""", await reply.Content.ReadAsStringAsync());
    }

    public async ValueTask DisposeAsync()
    {
        if (_service is not null)
        {
            await _service.DisposeAsync();
        }

        Dispose();
        Directory.Delete(DataFolder, recursive: true);
    }

    public void Dispose() => _http.Dispose();

    public static string AddressOf(IMessage request)
    {
        var file = request.Descriptor.File;
        var package = file.Package.Split('.');
        var method = file.Services.SelectMany(service => service.Methods).Single(method => method.InputType == request.Descriptor);
        var service = package[0].Replace("ServiceProtoLayer", "").ToLowerInvariant();
        return $"/ws/{service}/{package[2].ToLowerInvariant()}.0/rpc/{package[1]}/{method.Name}/init";
    }
}
