using App.Loading;
using App.OnboardingVideoPlayer.Scripts;
using App.Utilities;
using Zerin.Engine;

namespace App.LearningPath.Scripts;

/// <summary>The film that shows a child the world it has just come to. A film that can't be shown is left out.</summary>
public sealed class LearningPathInterstitial(
    LearningPathModel learningPathModel, LearningPathBootstrapper bootstrapper, ApiUrl apiUrl, ILoadingScreen loadingScreen)
{
    private const string VideoPlayerAddress = "OnboardingVideoPlayer";

    private readonly TaskCompletionSource _isInterstitialVideoComplete = new();
    private OnboardingVideo? _video;

    /// <summary>Its name. Left out: the film of the world.</summary>
    public string Label { get; init; } = learningPathModel.GetCurrentEnvironmentLabel;

    /// <summary>Is done when the film has ended, failed, or turned out to be missing.</summary>
    public async Task PlayInterstitialVideo(CancellationToken ct)
    {
        var url = await GetVideoUrl().WaitAsync(ct);
        if (!await CheckIfVideoExists(url).WaitAsync(ct))
        {
            return;
        }

        var player = Assets.Load<NodeTemplate>(VideoPlayerAddress);
        try
        {
            if (await player.Wait().WaitAsync(ct) is { } template)
            {
                Play(template, url);
                await _isInterstitialVideoComplete.Task.WaitAsync(ct);
            }
        }
        finally
        {
            player.Release();
        }
    }

    public async Task<string> GetVideoUrl()
    {
        var resources = await bootstrapper.GetResourceEnumerate();
        return apiUrl.GetCdnUrl(resources.ContentPaths.LearningPathInterstitial.Replace(
            "{{environment_label}}", Label, StringComparison.Ordinal));
    }

    /// <summary>A world without a film is no error worth a popup.</summary>
    public static async Task<bool> CheckIfVideoExists(string url)
    {
        var answer = await Http.Send(new HttpRequest("HEAD", url), CancellationToken.None);
        if (answer.Outcome != HttpOutcome.HttpError)
        {
            return true;
        }

        Log.Error($"Can't find the file {url}");
        return false;
    }

    private void Play(NodeTemplate template, string url)
    {
        _video = template.Instantiate<OnboardingVideo>();
        _video.OnDone += VideoDone;
        _video.OnErrorReceived += VideoError;
        _video.OnStarted += VideoStarted;
        _video.Init(url, $"LearningPathInterstitial/{Label}");
    }

    private void VideoStarted() => Loop.Forget(loadingScreen.HideFull());

    private void VideoDone()
    {
        // The path gets ready behind the last picture.
        _video?.Leave();
        Loop.Complete(_isInterstitialVideoComplete);
    }

    private void VideoError()
    {
        Log.Error($"There's an error with the video of {Label}");
        VideoDone();
    }
}
