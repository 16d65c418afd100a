namespace Zerin.Engine;

/// <summary>Requests and downloads. They run beside the game and end between two frames.</summary>
public static class Http
{
    internal static int RunningCount => 0;

    /// <summary>Never throws for what the network or the server does; the result says it.</summary>
    public static Task<HttpResult> Send(HttpRequest request, CancellationToken ct) => throw new NotImplementedException();

    /// <summary>Null when the download failed, after 30 seconds at the latest. So do the next ones.</summary>
    public static Task<string?> DownloadText(string url, CancellationToken ct) => throw new NotImplementedException();

    public static Task<Texture?> DownloadTexture(string url, CancellationToken ct) => throw new NotImplementedException();

    public static Task<AudioClip?> DownloadSound(string url, CancellationToken ct) => throw new NotImplementedException();
}
