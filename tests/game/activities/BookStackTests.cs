using System.IO.Compression;
using System.Numerics;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Zerin.ApiServices.V1.Core;
using Zerin.ApiServices.V1.Exceptions;
using Zerin.ApiServices.V1.Interfaces;
using Zerin.AssetServices.V1.Core;
using Zerin.AssetServices.V1.Exceptions;
using Zerin.AudioServices.V1.Core;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.BookPlayer.V3;
using Zerin.BookPlayer.V3.Extensions;
using Zerin.BookPlayer.V3.Sample;
using Zerin.CacheServices.V1.Core;
using Zerin.CacheServices.V1.Events;
using Zerin.CacheServices.V1.Payloads;
using Zerin.CDNServices.V1.Core;
using Zerin.CDNServices.V1.Exceptions;
using Zerin.ECS.V1;
using Zerin.Engine;
using Zerin.JsonServices.V1.Core;
using Zerin.LogServices.Engine.V1.Core;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Interfaces;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;
using Zerin.WebServices.V1.Core;
using Zerin.WebServices.V1.Interfaces;
using HttpMethod = Zerin.WebServices.V1.Core.HttpMethod;

namespace Kivo.Tests.Books;

/// <summary>What the book player stands on, where no child would notice at once that it is broken.</summary>
public sealed class BookStackTests : IDisposable
{
    private readonly GameDriver _driver = new();
    private readonly SmallFolder _folder = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void A_full_disk_forgets_what_was_read_least_and_of_that_the_largest()
    {
        var cache = new CacheService(new JsonService(), _folder);
        foreach (var (key, size) in new[] { ("a", 10), ("b", 30), ("books/c", 5) })
        {
            cache.StoreOnDisk(new CacheFile { CacheKey = key, Checksum = "1" }, new byte[size]);
        }

        cache.ReadFromDisk(cache.GetCacheFile("books/c")!);
        _folder.Room = 0;
        cache.StoreOnDisk(new CacheFile { CacheKey = "d" }, new byte[25]);

        // What is known is known after a new start, too.
        var later = new CacheService(new JsonService(), _folder);
        Assert.Equal(["a", "books/c", "d"], new[] { "a", "b", "books/c", "d" }.Where(later.HasCacheFile));
        Assert.Equal(1, later.GetCacheFile("books/c")!.AccessCount);
        Assert.Equal(25, later.ReadFromDisk(later.GetCacheFile("d")!)!.Length);
    }

    [Fact]
    public void A_kept_file_that_somebody_deleted_is_forgotten()
    {
        var cache = new CacheService(new JsonService(), _folder);
        cache.StoreOnDisk(new CacheFile { CacheKey = "a" }, [1]);
        _folder.Delete("AppCache/a");
        Assert.Null(cache.ReadFromDisk(cache.GetCacheFile("a")!));
        Assert.False(cache.HasCacheFile("a"));
    }

    [Theory]
    [InlineData("manifest.json")]
    [InlineData("./Manifest.json")]
    public void A_file_that_is_called_like_the_list_of_all_files_leaves_the_list_alone(string name)
    {
        var cache = new CacheService(new JsonService(), _folder);
        foreach (var key in new[] { "a", $"_{name}", name })
        {
            cache.StoreOnDisk(new CacheFile { CacheKey = key }, [(byte)key.Length]);
        }

        var later = new CacheService(new JsonService(), _folder);
        Assert.All(["a", $"_{name}", name], key => Assert.Equal([(byte)key.Length], later.ReadFromDisk(later.GetCacheFile(key)!) ?? []));
    }

    [Theory]
    [InlineData("""{"files":[{"cache_key":"a","file_path":"b/a","source_path":null,"checksum":"1","size":3,"access_count":2}]}""")]
    [InlineData("""{"$type":"Process, System","files":{"$type":"Files","$values":[{"$type":"File","cache_key":"a","file_path":"b/a","source_path":null,"checksum":"1","size":3,"access_count":2}]}}""")]
    public void Lists_of_all_versions_are_read_and_the_new_one_says_what_its_parts_are(string list)
    {
        _folder.WriteText("AppCache/manifest.json", list);
        var cache = new CacheService(new JsonService(), _folder);
        Assert.Equal(("b/a", 2), (cache.GetCacheFile("a")!.FilePath, cache.GetCacheFile("a")!.AccessCount));
        Assert.True(cache.CanClearRoomFor(3));
        Assert.False(cache.CanClearRoomFor(4));
        cache.Save();
        var root = JObject.Parse(_folder.ReadText("AppCache/manifest.json")!);
        var file = (JObject)root["files"]!["$values"]![0]!;
        Assert.All([root, (JObject)root["files"]!, file], static part => Assert.NotEmpty((string)part["$type"]!));
        Assert.Equal(["cache_key", "file_path", "source_path", "checksum", "size", "access_count"], file.Properties().Skip(1).Select(static member => member.Name));
        Assert.Equal("b/a", new CacheService(new JsonService(), _folder).GetCacheFile("a")!.FilePath);
    }

    [Fact]
    public void A_file_that_its_owner_has_written_is_kept_like_the_others()
    {
        var cache = new CacheService(new JsonService(), _folder);
        var word = new CacheFile { CacheKey = "manifest.json" };
        cache.EnsureFolderPath(word);
        _folder.Write(cache.GetFullCacheFilePath(word), [1]);
        cache.AddCacheFileToManifest(word);
        cache.AddCacheFileToManifest(new CacheFile { CacheKey = "manifest.json" });
        var later = new CacheService(new JsonService(), _folder);
        Assert.Equal([1], later.ReadFromDisk(later.GetCacheFile("manifest.json")!) ?? []);
        Assert.Throws<ArgumentException>(() => cache.EnsureFolderPath(new CacheFile { CacheKey = "../elsewhere" }));
    }

    [Fact]
    public void A_new_version_that_finds_no_room_does_not_pass_the_old_one_off_as_new()
    {
        var cache = new CacheService(new JsonService(), _folder);
        var events = new List<CacheEventType>();
        cache.CacheEvent += (_, e) => events.Add(e.Type);
        var word = new CacheFile { CacheKey = "a", Checksum = "1" };
        cache.StoreOnDisk(word, new byte[10]);
        _folder.Room = 0;
        word.Checksum = "2";
        cache.StoreOnDisk(word, new byte[50]);
        Assert.False(cache.HasCacheFile("a"));
        Assert.Equal([CacheEventType.WriteToDisk, CacheEventType.WriteToDiskFailure], events);
    }

    [Fact]
    public void A_network_that_answers_with_a_page_of_its_own_leaves_nothing_behind()
    {
        const string Login = "<html>Welcome to our hotel</html>";
        var cdn = MakeCdn();
        cdn.SetVariable("{size}", "small");
        _driver.Network.Answer("/cdn/", Login);
        Assert.Equal(PromiseState.Failed, GetPicture());
        _driver.Network.Answer("/cdn/1/book/manifest.json", "");
        Assert.Equal(PromiseState.Failed, GetPicture());
        _driver.Network.Answer("/cdn/1/book/manifest.json", """{"assets":{"dog":"dog-{size}.png"},"crc":{"dog":"1"},"cache_keys":[]}""");
        Assert.Equal(PromiseState.Failed, GetPicture());
        _driver.Network.Answer("/cdn/dog-small.png", Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=="));
        Assert.Equal(PromiseState.Resolved, GetPicture());
        _driver.Network.Refuse("/cdn/");
        Assert.Equal(PromiseState.Resolved, GetPicture());
        var place = cdn.CacheBytes("book", "dog");
        _driver.RunUntil(() => place.State != PromiseState.Pending);
        Assert.True(_folder.Exists(place.Value!));
        _folder.Delete(place.Value!);
        _driver.Network.Heal();
        _driver.Network.Answer("/cdn/dog-small.png", [1]);
        place = cdn.CacheBytes("book", "dog");
        _driver.RunUntil(() => place.State != PromiseState.Pending);
        Assert.True(_folder.Exists(place.Value!));

        PromiseState GetPicture()
        {
            var picture = cdn.GetTexture("book", "dog");
            _driver.RunUntil(() => picture.State != PromiseState.Pending);
            picture.Value?.Dispose();
            return picture.State;
        }
    }

    [Fact]
    public void Who_asks_for_a_bundle_shares_it_until_it_is_unloaded()
    {
        var cdn = MakeCdn();
        cdn.SetVariable("{platform}", "pc");
        _driver.Network.Answer("/cdn/1/farm/manifest.json", """{"assets":{"animals":"{platform}.bundle","new":"new.bundle"},"crc":{"animals-pc":"1"}}""");
        _driver.Network.Answer("/cdn/pc.bundle", [1]);
        var broken = End(cdn.GetAssetBundle("farm", "animals"));
        Assert.IsType<InvalidBundleException>(broken.Error);

        _driver.Network.Answer("/cdn/pc.bundle", Pack("dog", "woof"));
        var bundle = cdn.GetAssetBundle("farm", "animals");
        bundle.RequestCancel();
        Assert.Same(bundle, cdn.GetAssetBundle("farm", "animals"));
        Assert.Equal("woof", End(bundle).Value!.Load<TextAsset>("dog")!.Text);
        Assert.Null(bundle.Value!.Load<TextAsset>("cat"));

        _driver.Network.Refuse("/cdn/");
        cdn.UnloadBundle("farm", "animals");
        Assert.Null(bundle.Value.Load<TextAsset>("dog"));
        Assert.Equal("woof", End(cdn.GetAssetBundle("farm", "animals")).Value!.Load<TextAsset>("dog")!.Text);

        // What has no version isn't kept, and stays lost until it is unloaded.
        var told = new List<string>();
        (cdn.ShouldLog, cdn.LogDelegate) = (true, (format, args) => told.Add(string.Format(null, format, args)));
        var lost = End(cdn.GetAssetBundle("farm", "new"));
        End(cdn.GetUrl("farm", "no such thing"));
        Assert.Equal(["CDNService: Missing asset bundle info for: new", "CDNService: Could not load bundle with key: farm/new.bundle"], told);
        Assert.IsType<MissingAssetException>(lost.Error);
        _driver.Network.Answer("/cdn/new.bundle", Pack("cat", "meow"));
        Assert.Same(lost, cdn.GetAssetBundle("farm", "new"));
        cdn.UnloadAllBundles();
        Assert.Equal("meow", End(cdn.GetAssetBundle("farm", "new")).Value!.Load<TextAsset>("cat")!.Text);
        cdn.UnloadAllBundles();
        _driver.Network.Refuse("/cdn/");
        Assert.Equal(PromiseState.Failed, End(cdn.GetAssetBundle("farm", "new")).State);
    }

    [Fact]
    public void Whoever_takes_a_download_gets_it_in_the_place_of_the_file()
    {
        _driver.Network.Answer("/word", "woof");
        var heard = "";
        var end = MakeAssets().CacheBytes(new RemoteAssetRequest("http://127.0.0.1/word"), "word", bytes => heard = Encoding.UTF8.GetString(bytes));
        _driver.RunUntil(() => end.State == PromiseState.Resolved);
        Assert.Equal("woof", heard);
        Assert.False(File.Exists("word"));
    }

    [Theory]
    [InlineData(typeof(Dictionary<string, object>), "[]", "{}")]
    [InlineData(typeof(IDictionary<string, object>), "[]", "null")]
    [InlineData(typeof(Dictionary<string, object>), """{"a":[]}""", """{"a":[]}""")]
    [InlineData(typeof(Dictionary<string, object>), "null", "null")]
    public void An_empty_array_stands_for_anything_that_is_empty(Type kind, string sent, string read) =>
        Assert.Equal(read, JsonConvert.SerializeObject(JsonConvert.DeserializeObject(sent, kind, new EmptyCollectionConverter())));

    [Fact]
    public void Content_that_programs_share_lies_beside_that_of_this_one()
    {
        var requests = new DabriCDNRequestFactory();
        requests.SetSharedRoot("shared", "3");
        requests.SetEngineRoot("own", "14");
        Assert.Equal(
            ["words", "shared/3/words", "own/14/words"],
            new[] { requests.Create("words", "dog"), requests.CreateShared("words", "dog"), requests.CreateEngine("words", "dog") }.Select(static request => request.Path));
    }

    [Theory]
    [InlineData(typeof(FavoriteMainPayload), """{"success":true,"payload":{"favorites":[{"activity_id":3200,"item_id":7}]}}""")]
    [InlineData(typeof(ActivitySessionPayload), """
        {"success":true,"payload":{"activity_session":{"activity_session_uuid":"5f0c1f9e-6a1b-4a52-9d07-1f2a3b4c5d6e","profile_uuid":"p","activity_id":"3200","start_time":"1","end_time":"2","completed":1,"session_details":{"player_time":"7.5","player_mode":"read_to_me"},"timer_details":[{"activity_session_timer_id":4,"start_time":"1","end_time":"2","time_spent":1.5}]}}}
        """)]
    public void What_a_service_knows_of_a_reader_is_read_whole(Type type, string reply)
    {
        var json = new JsonService();
        Assert.Equal(reply, json.Serialize(json.Deserialize(reply, type)!));
    }

    [Theory]
    [InlineData(100, 100, 0, 0.1f, 90, 45)]
    [InlineData(300, 50, 0, 0, 100, 50)]
    [InlineData(60, 100, -90, 0, 100, 50)] // Lies on its side.
    public void A_picture_keeps_its_shape_in_the_box_that_it_had(float width, float height, float angle, float padding, float newWidth, float newHeight)
    {
        using var picture = Texture.Blank(200, 100);
        var image = new Image { Texture = picture };
        var box = new UiNode("Box", image) { Size = new(width, height), Angle = angle };
        Assert.Equal(new(newWidth, newHeight), image.SizeToParent(padding));
        image.Texture = null;
        image.SizeToParent();
        Assert.Equal(Vector2.Zero, box.BoxSize);
    }

    [Fact]
    public void What_could_not_be_made_once_is_whole_the_next_time()
    {
        using var container = new Container();
        var weather = new Weather { IsBad = true };
        container.Bind(weather).AsSingleton();
        container.Bind<Sail>();
        container.Bind<Boat>().AsSingleton();
        Assert.Throws<IOException>(container.Resolve<Boat>);
        weather.IsBad = false;
        Assert.NotNull(container.Resolve<Boat>().Sail);
    }

    [Theory]
    [InlineData(AudioClipPlayOrder.Default, 1)]
    [InlineData(AudioClipPlayOrder.Sequential, 3)]
    [InlineData(AudioClipPlayOrder.RandomExhaustive, 3)]
    public void Recordings_of_a_sound_take_turns(AudioClipPlayOrder order, int different)
    {
        var sound = new SoundConfig { SoundName = "step", AudioClips = ["a", "b", "c"], ClipPlayOrder = order };
        var heard = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            sound.SelectNextAudioClip();
            heard.Add(sound.SelectedAudioClip);
        }

        Assert.Equal(different, heard.Distinct().Count());
    }

    [Fact]
    public void A_sound_tells_the_end_of_each_play_but_not_that_it_was_stopped()
    {
        var sound = new Sound { OverlapType = AudioOverlapType.Stack };
        new Node("Sound", sound).SetParent(null);
        sound.SetClip(AudioClip.FromSamples("step", new float[4800], 48000));
        var ends = 0;
        sound.Completed += (_, _) => ends++;
        sound.Play();
        sound.Play();
        _driver.RunUntil(() => !sound.IsPlaying);
        _driver.Step();
        Assert.Equal(2, ends);

        sound.Play();
        sound.Stop();
        _driver.Step();
        Assert.Equal(2, ends);
    }

    [Fact]
    public void The_pointer_forgets_things_one_by_one_and_those_that_are_gone()
    {
        var (cursors, grab) = (new CursorService(new CursorResolver()), new CursorBinding("grab", CursorBindingType.Hover));
        var (page, toy) = (new Node("Page"), new Node("Toy"));
        page.SetParent(null);
        toy.SetParent(null);
        cursors.Bind(page);
        cursors.BindCustomCursor(page, grab);
        cursors.BindCustomCursor(toy, grab);
        cursors.UnbindCustomCursor(page, grab);
        cursors.UnbindCustomCursor(toy, grab);
        Assert.True(cursors.HasBinding(page));
        Assert.False(cursors.HasBinding(toy));
        Assert.True(cursors.HasActiveBinding);

        page.Destroy();
        _driver.Step();
        Assert.False(cursors.HasActiveBinding);
        cursors.Bind(page);
        Assert.False(cursors.HasBinding(page));
    }

    [Fact]
    public void A_service_names_its_endpoints_its_clock_and_what_is_wrong()
    {
        var json = new JsonService();
        var api = new ApiService(new WebService(json, new EngineLogService()), json, new ApiServiceConfigProvider(), new EngineLogService());
        var ahead = new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds() + 1000;
        _driver.Network.Answer("/ws/Resource/Enumerate/init", $$$"""{"success":true,"payload":{"api_endpoints":{"read":"/Book/read"},"api_domains":[],"reference_timestamp":{{{ahead}}}}}""");
        _driver.Network.Answer("/ws/Book/read", """{"success":false,"payload":{"error":{"code":7,"message":"no such book"}}}""");
        api.LoadProfiles("""{"endpoints":[{"key":"default","target":"/ws"}]}""");
        api.SetHost("http://127.0.0.1/somewhere");
        var named = api.ResourceEnumerate("", new ResourceEnumerateArgs("desktop"));
        _driver.RunUntil(() => named.State == PromiseState.Resolved);
        Assert.InRange(api.GetTimestamp(), ahead, ahead + 60);

        var answer = api.Request<ApiResponse>(new ApiRequest("read", HttpMethod.Post) { Arguments = { new { BookId = 3 } } });
        _driver.RunUntil(() => answer.State == PromiseState.Failed);
        Assert.Equal(7, Assert.IsType<ApiRequestFailedException>(answer.Error).Payload?.Error?.Code);
        Assert.Contains("arguments=%5B%7B%22book_id%22%3A3%7D%5D", Encoding.UTF8.GetString(_driver.Network.Sent[^1].Body ?? []));

        _driver.Network.Answer("/ws/Book/read", """{"success":false,"payload":[]}""");
        var refusal = api.Request<IApiResponse>(new ApiRequest("read", HttpMethod.Post));
        _driver.RunUntil(() => refusal.State == PromiseState.Failed);
        Assert.IsType<ApiRequestFailedException>(refusal.Error);

        _driver.Network.Answer("/ws/Book/read", "{\"success\":true}", status: 500);
        var broken = api.Request<IApiResponse>(new ApiRequest("read", HttpMethod.Post));
        _driver.Network.Answer("/ws/Resource/Enumerate/init", """{"success":false,"payload":{"error":{"code":9,"message":"tired"}}}""");
        var tired = api.ResourceEnumerate("", null);
        _driver.RunUntil(() => broken.State != PromiseState.Pending && tired.State != PromiseState.Pending);
        Assert.IsType<ApiRequestFailedException>(broken.Error);
        Assert.Equal(9, Assert.IsType<ApiRequestFailedException>(tired.Error).Payload?.Error?.Code);
        Assert.InRange(api.GetTimestamp(), ahead, ahead + 60);
    }

    [Fact]
    public void Hooks_change_each_request_and_see_each_answer_first()
    {
        var (json, told) = (new JsonService(), new List<string>());
        var api = new ApiService(new WebService(json, new EngineLogService()), json, new ApiServiceConfigProvider(), new EngineLogService());
        _driver.Network.Answer("/ws/Resource/Enumerate/init", """{"success":true,"payload":{"api_endpoints":{"read":"/Book/read"},"api_domains":{"cdn_root_url":"http://127.0.0.1/cdn"},"store":{"a":"b"}}}""");
        _driver.Network.Answer("/ws/Book/read", """{"success":true,"payload":{"page":3,"words":["dog"]}}""");
        api.LoadProfiles("""{"endpoints":[{"key":"default","target":"/ws"}]}""");
        api.SetHost("http://127.0.0.1");
        api.RegisterMiddleware((IApiRequestMiddleware)new Hook(told));
        api.RegisterMiddleware((IApiResponseMiddleware)new Hook(told));
        api.ResourceEnumerated += (_, e) => told.Add(e.ApiProfile.Key);
        api.ResourceEnumerateFailed += (_, e) => told.Add($"no {e.ApiProfileKey}");
        var named = api.ResourceEnumerate("", null);
        _driver.RunUntil(() => named.State == PromiseState.Resolved);
        var profile = api.GetProfile("default")!;
        Assert.Equal("http://127.0.0.1/cdn", profile.GetDomainAsString(DomainKey.CdnRootUrl));

        var answer = api.Request<IApiRawResponse>(new ApiRequest("read", HttpMethod.Get) { SuccessCallback = _ => told.Add("callback") });
        answer.Then(_ => told.Add("promise"));
        _driver.RunUntil(() => answer.State == PromiseState.Resolved);
        Assert.Equal(3L, answer.Value!.Payload!["page"]);
        Assert.Equal(["/ws/Resource/Enumerate/init", "default", "/ws/Book/read", "callback", "promise"], told);
        Assert.All(_driver.Network.Sent, static sent => Assert.Equal("yes", sent.Headers["hooked"]));

        api.SetHost("http://127.0.0.2");
        Assert.Null(profile.GetEndpointPath("read"));
        Assert.Equal("b", profile.GetResourceEnumerate()!.Store!["a"]);
    }

    [Fact]
    public void A_log_of_requests_names_what_was_sent_and_holds_no_secret()
    {
        var (json, lines) = (new JsonService(), new List<string>());
        Log.Logged += entry => lines.Add(entry.Text + entry.Stack);
        var web = new WebService(json, new EngineLogService()) { ShouldLog = true };
        var api = new ApiService(web, json, new ApiServiceConfigProvider(), new EngineLogService());
        _driver.Network.Answer("/ws/Resource/Enumerate/init", """{"success":true,"payload":{"api_endpoints":{"read":"/Book/read"}}}""");
        _driver.Network.Answer("/ws/Book/read", """{"success":true,"token":"hush","app_session_id":"hush"}""");
        api.LoadProfiles("""{"endpoints":[{"key":"default","target":"/ws"}]}""");
        api.SetHost("http://ann:hush@127.0.0.1/?session=my%20hush%3Chush");
        api.AddDefaultField("session", "hush");
        End(api.ResourceEnumerate("", null));
        Assert.Equal(PromiseState.Resolved, End(api.Request<IApiResponse>(MakeRequest())).State);

        _driver.Network.Refuse("/ws/Book/read");
        Log.Exception(End(api.Request(MakeRequest())).Error!); // It was refused.
        var assets = new RemoteAssetService(web, new WebRequestFactory()) { ShouldLog = true };
        Log.Exception(End(assets.RequestText(new RemoteAssetRequest("http://ann:hush@127.0.0.1/ws/Book/read?key=my%20hush"))).Error!);
        api.Request(MakeRequest()).RequestCancel();
        _driver.Step();
        const string Names = """{"method":"Post","headers":["Authorization"],"fields":["otp","arguments","session"],"binary_data":["voice"]}""";
        Assert.Contains($"http://127.0.0.1/ws/Book/read?...</color> => {Names}", string.Join('\n', lines));
        Assert.DoesNotContain(lines, static line => line.Contains("hush", StringComparison.Ordinal));

        static ApiRequest MakeRequest() => new("read", HttpMethod.Post)
        {
            Headers = { ["Authorization"] = "Bearer hush" },
            Fields = { ["otp"] = "hush" },
            BinaryData = { ["voice"] = "hush"u8.ToArray() },
            BinaryNames = { ["voice"] = "hush.ogg" },
            Arguments = { "hush" },
        };
    }

    [Fact]
    public void What_a_host_marks_is_neither_written_nor_read()
    {
        var json = new JsonService();
        Assert.Equal("""{"page_number":3}""", json.Serialize(new Bookmark { PageNumber = 3, Turned = static () => { }, Secret = "hush" }));
        Assert.Equal("none", json.Deserialize<Bookmark>("""{"page_number":3,"secret":"hush"}""")!.Secret);
        Assert.DoesNotContain("callback", json.Serialize(new WebRequest(null, HttpMethod.Get) { SuccessCallback = static _ => { } }));
    }

    [Fact]
    public void A_view_is_given_the_controllers_of_its_parts()
    {
        using var container = new Container();
        container.Injector = new EngineInjector(container);
        Binding.AddBindingMiddleware(new EngineBindingMiddleware());
        var views = new ViewFactory(new ViewInjector(), container, null);
        container.Bind<IViewFactory>(views).AsSingleton();
        container.Bind<Desk>();
        container.Bind<Drawer>();
        container.Bind<DeskController>();
        container.Bind<DrawerController>();
        views.Link<DeskController, Desk>();
        views.Link<DrawerController, Drawer>();
        var desk = new Node("Desk") { Children = { new Node("Drawer") } };
        desk.SetParent(null);
        Assert.NotNull(views.Create<DeskController>(desk, null, null).Desk.Drawer);
    }

    private static byte[] Pack(string name, string text)
    {
        using var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create))
        {
            using var file = new StreamWriter(archive.CreateEntry(name).Open());
            file.Write(text);
        }

        return bytes.ToArray();
    }

    private static RemoteAssetService MakeAssets() => new(new WebService(new JsonService(), new EngineLogService()), new WebRequestFactory());

    private CDNService MakeCdn()
    {
        var cdn = new CDNService(MakeAssets(), new CacheService(new JsonService(), _folder), new JsonService(), new CDNRequestFactory());
        cdn.SetRoot(new Uri("http://127.0.0.1/cdn/"), "1/");
        return cdn;
    }

    private IPromise<T> End<T>(IPromise<T> promise)
    {
        _driver.RunUntil(() => promise.State != PromiseState.Pending);
        return promise;
    }

    private sealed class Hook(List<string> told) : IApiRequestMiddleware, IApiResponseMiddleware
    {
        public void Execute(IApiRequest request) => request.Headers["hooked"] = "yes";

        public void Execute(IWebResponse response) => told.Add(response.Uri!.AbsolutePath);
    }

    private class Mark
    {
        [Zerin.JsonServices.V1.Attributes.JsonIgnore]
        public virtual Action? Turned { get; set; }
    }

    private sealed class Bookmark : Mark
    {
        [Zerin.JsonServices.V1.Attributes.JsonIgnore]
        public string Secret = "none";

        public int PageNumber { get; set; }

        public override Action? Turned { get; set; }
    }

    private sealed class Desk : View
    {
        [ChildReference("Drawer")]
        public DrawerController? Drawer { get; private set; }
    }

    private sealed class Drawer : View;

    private sealed class DrawerController : ViewController<Drawer>;

    private sealed class DeskController : ViewController<Desk>
    {
        public Desk Desk => View;
    }

    private sealed class Weather
    {
        public bool IsBad { get; set; }
    }

    private sealed class Sail
    {
        public Sail(Weather weather)
        {
            if (weather.IsBad)
            {
                throw new IOException("It is torn.");
            }
        }
    }

    private sealed class Boat
    {
        [Inject]
        public Sail? Sail { get; private set; }
    }

    /// <summary>Only so much fits into it, besides the list of what lies there.</summary>
    private sealed class SmallFolder : Folder
    {
        private readonly Folder _files = Folders.InMemory().Cache;

        public int Room { get; set; } = int.MaxValue;

        public override bool Exists(string name) => _files.Exists(name);

        public override byte[]? Read(string name) => _files.Read(name);

        public override void Write(string name, ReadOnlySpan<byte> bytes)
        {
            if (!name.EndsWith(".json", StringComparison.Ordinal))
            {
                Room -= bytes.Length;
                if (Room < 0)
                {
                    Room += bytes.Length;
                    throw new IOException("The disk is full.");
                }
            }

            _files.Write(name, bytes);
        }

        public override void AppendText(string name, string text) => _files.AppendText(name, text);

        public override void Move(string from, string to) => _files.Move(from, to);

        public override void Delete(string name)
        {
            Room += _files.Read(name)?.Length ?? 0;
            _files.Delete(name);
        }

        public override IReadOnlyList<string> List(string below = "") => _files.List(below);
    }
}
