using Zerin.VideoPlayer.Data;
using Zerin.VideoPlayer.Helpers;

namespace App.OnboardingVideoPlayer.Scripts;

/// <summary>A film that can be skipped, and that tells how long it was watched.</summary>
public sealed class VideoPlayerWrapper : Zerin.VideoPlayer.VideoPlayerWrapper
{
    public event Action? OnVideoSkipEvent;

    public required VideoAnalyticsHelper Analytics { get; init; }

    /// <summary>The context says where the film is shown.</summary>
    public void LoadVideo(string url, string context)
    {
        Player.Url = url;
        Player.Play();
        Analytics.SendVideoStartAnalytics(Analytics.GetVideoData(url, context));
    }

    public void Skip()
    {
        SendEnd("skipped");
        StopSilently();
        OnVideoSkipEvent?.Invoke();
    }

    protected override void Started()
    {
        base.Started();
        ChangeStatus(VideoPlayerStatus.Playing);
    }

    protected override void Ended()
    {
        SendEnd("completed");
        base.Ended();
    }

    protected override void OnQuit() => SendEnd("closed");

    private void SendEnd(string endType) => Analytics.SendVideoEndAnalytics(endType, Player.Time, Player.Length);
}
