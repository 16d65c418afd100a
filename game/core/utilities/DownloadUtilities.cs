using App.Core.Utilities;
using Zerin.Engine;

namespace App.Utilities;

/// <summary>Fetches pictures and sounds by their address. Whatever goes wrong, the answer is null and a line in the log.</summary>
public static class DownloadUtilities
{
    public static Task<Texture?> DownloadTexture2d(string url, bool retry = false) =>
        Fetch(url, nameof(DownloadTexture2d), "Image", retry, static body => Texture.Decode(body));

    /// <summary>The type is a hint for files that don't say themselves what they are.</summary>
    public static Task<AudioClip?> DownloadAudioClip(string url, AudioType audioType) =>
        Fetch(url, nameof(DownloadAudioClip), "AudioClip", retry: false, body => AudioClip.Decode(NameFor(audioType), body));

    private static async Task<T?> Fetch<T>(string url, string caller, string what, bool retry, Func<byte[], T?> decode)
        where T : class
    {
        try
        {
            var result = await Http.Send(new HttpRequest("GET", url), CancellationToken.None);
            if (!result.Succeeded && retry)
            {
                result = await Http.Send(new HttpRequest("GET", url), CancellationToken.None);
            }

            if (!result.Succeeded)
            {
                Log.Error($"{caller}: {result.Error}");
            }
            else if (await Background.Run(() => decode(result.Body), CancellationToken.None) is { } asset)
            {
                return asset;
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e);
        }

        Log.Error($"{caller}: {what} unable to be downloaded from {url}");
        return null;
    }

    private static string NameFor(AudioType type) => type switch
    {
        AudioType.Wav => "sound.wav",
        AudioType.Mpeg => "sound.mp3",
        _ => "sound.ogg",
    };
}
