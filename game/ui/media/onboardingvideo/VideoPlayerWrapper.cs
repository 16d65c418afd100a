using Zerin.VideoPlayer.Data;
using Zerin.VideoPlayer.Helpers;

namespace App.OnboardingVideoPlayer.Scripts;

/// <summary>A film that can be skipped, and that tells how long it was watched.</summary>
public sealed class VideoPlayerWrapper : Zerin.VideoPlayer.VideoPlayerWrapper
{
    private readonly VideoAnalyticsHelper _videoAnalyticsHelper = new();

    public event Action? OnVideoSkipEvent;

    /// <summary>The context says where the film is shown.</summary>
    public void LoadVideo(string url, string context)
    {
        Player.Url = url;
        Player.Play();
        _videoAnalyticsHelper.SendVideoStartAnalytics(_videoAnalyticsHelper.GetVideoData(url, context));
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

    private void SendEnd(string endType) => _videoAnalyticsHelper.SendVideoEndAnalytics(endType, Player.Time, Player.Length);
}
