using System.Net.Http.Headers;
using Google.Protobuf;

namespace Kivo.Server.Tests;

/// <summary>A game that plays against a real service on this machine: one family, its session and its child.</summary>
internal sealed class Family : IAsyncDisposable
{
    private readonly HttpClient _http = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("family").FullName;
    private LocalService? _service;

    public LocalService Service => _service ?? throw new InvalidOperationException("The service is stopped.");

    public string DataFolder => _folder;

    public string Token { get; set; } = "";

    public string Child { get; set; } = "";

    public SteppedClock Clock { get; } = new();

    public List<string> Log { get; } = [];

    public static string PackFolder => Path.Combine(AppContext.BaseDirectory, "pack");

    public static async Task<Family> Start()
    {
        var family = new Family();
        await family.StartService();
        var account = await family.Call<AcAccount.CreateFreemiumAccountResponse>(new AcAccount.CreateFreemiumAccountRequest
        {
            Username = "seed",
            UsernameType = AcAccount.UsernameType.DeviceId,
        });
        family.Token = account.Token;
        family.Child = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        return family;
    }

    public async Task StartService(LocalServiceOptions? options = null) => _service = await LocalService.Start(
        (options ?? new LocalServiceOptions { DataFolder = _folder }) with
        {
            DataFolder = _folder,
            ContentFolder = PackFolder,
            Clock = Clock,
            Log = Log.Add,
        });

    public async Task Restart()
    {
        await Service.DisposeAsync();
        await StartService();
    }

    /// <summary>Sends a request to its operation and gives the reply; fails when the service refuses.</summary>
    public async Task<TReply> Call<TReply>(IMessage request, string callId = "")
        where TReply : IMessage, new()
    {
        var envelope = await Post(AddressOf(request), request.ToByteArray(), callId);
        Assert.True(envelope.Success, $"refused with {envelope.Error}");
        return envelope.Payload.Unpack<TReply>();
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
        using var request = new HttpRequestMessage(method, Service.Address + path) { Content = content };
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

    public async ValueTask DisposeAsync()
    {
        if (_service is not null)
        {
            await _service.DisposeAsync();
        }

        _http.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private static string AddressOf(IMessage request)
    {
        var file = request.Descriptor.File;
        var package = file.Package.Split('.');
        var method = file.Services.SelectMany(service => service.Methods).Single(method => method.InputType == request.Descriptor);
        var service = package[0].Replace("ServiceProtoLayer", "").ToLowerInvariant();
        return $"/ws/{service}/{package[2].ToLowerInvariant()}.0/rpc/{package[1]}/{method.Name}/init";
    }
}
