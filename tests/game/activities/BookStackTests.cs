using System.Text;
using Zerin.ApiServices.V1.Core;
using Zerin.ApiServices.V1.Exceptions;
using Zerin.AudioServices.V1.Core;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.CacheServices.V1.Core;
using Zerin.CacheServices.V1.Payloads;
using Zerin.Engine;
using Zerin.JsonServices.V1.Core;
using Zerin.LogServices.Engine.V1.Core;
using Zerin.Promises.V1.Core;
using Zerin.WebServices.V1.Core;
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
