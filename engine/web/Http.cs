namespace Zerin.Engine;

/// <summary>Requests and downloads. They run beside the game and end between two frames.</summary>
public static class Http
{
    internal static int RunningCount => Game.Current.Single<RunningRequests>().Count;

    /// <summary>Never throws, not even when it is cancelled; the result says how it ended.</summary>
    public static async Task<HttpResult> Send(HttpRequest request, CancellationToken ct)
    {
        var running = Game.Current.Single<RunningRequests>();
        var startStep = Time.StepCount;
        running.Count++;
        try
        {
            var result = await Game.Current.Devices.Http.Send(request, ct);
            if (Time.StepCount == startStep)
            {
                await Loop.NextFrame(CancellationToken.None);
            }

            return result;
        }
        finally
        {
            running.Count--;
        }
    }

    /// <summary>Null when the download failed, after 30 seconds at the latest. So do the next ones.</summary>
    public static async Task<string?> DownloadText(string url, CancellationToken ct) =>
        (await Download(url, ct))?.Text;

    public static Task<Texture?> DownloadTexture(string url, CancellationToken ct) =>
        DownloadAs(url, static (_, bytes) => Texture.Decode(bytes), ct);

    public static Task<AudioClip?> DownloadSound(string url, CancellationToken ct) =>
        DownloadAs(url, static (name, bytes) => AudioClip.Decode(name, bytes), ct);

    private static async Task<T?> DownloadAs<T>(string url, Func<string, byte[], T?> decode, CancellationToken ct)
        where T : class
    {
        if (await Download(url, ct) is not { } result)
        {
            return null;
        }

        var asset = await Background.Run(Decode, ct);
        if (asset is null)
        {
            Log.Warning($"What came from {url} is no {typeof(T).Name}; nothing takes its place.");
        }

        return asset;

        T? Decode() => Guard.Get(() => decode(NameOf(url), result.Body), $"the decoding of {url}");
    }

    private static async Task<HttpResult?> Download(string url, CancellationToken ct)
    {
        var result = await Send(new HttpRequest("GET", url), ct);
        ct.ThrowIfCancellationRequested();
        if (result.Succeeded)
        {
            return result;
        }

        Log.Warning($"The download of {url} failed: {result.Error}");
        return null;
    }

    private static string NameOf(string url) =>
        Path.GetFileName(Uri.TryCreate(url, UriKind.Absolute, out var address) ? address.AbsolutePath : url);
}
