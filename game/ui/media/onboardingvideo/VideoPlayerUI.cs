/*
 * Links the bar, its buttons and the film panel to the wrapper in both directions. Taps call the
 * wrapper, which answers with events that set the bar, the icon, the clocks and the progress, so
 * what is drawn follows the wrapper and not the tap. While the bar is visible, OnUpdate runs a
 * timer that hides the bar of a running film, or starts a resting film again. OnStart adds the
 * handlers and OnDestroy takes the same ones off, so the two lists must stay alike.
 */
using System.Globalization;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.VideoPlayer.Data;

namespace App.OnboardingVideoPlayer.Scripts.UI;

/// <summary>
/// The bar below a film: pause, and how far it is. A tap on the film shows it for a while. The skip button is always
/// there, as a small child would not look for it.
/// </summary>
public sealed class VideoPlayerUI : Component
{
    /// <summary>Nobody would start a still picture again for a child that has stopped it by chance.</summary>
    private const float LongestRestSeconds = 15;

    /// <summary>
    /// Seconds since the bar was last shown or the play button tapped; it grows only while the bar
    /// is visible.
    /// </summary>
    private float _controlAutoHideCounter;

    public required VideoPlayerWrapper VideoPlayerWrapper { get; init; }

    public required UiNode Bar { get; init; }

    public required RoundButton PlayButton { get; init; }

    public required RoundButton SkipButton { get; init; }

    /// <summary>The film itself, to be tapped.</summary>
    public required Button PlayerPanel { get; init; }

    public required Text ElapsedTime { get; init; }

    public required Text TotalTime { get; init; }

    public required ProgressBar Scrubber { get; init; }

    public float ControlAutoHideSeconds { get; init; } = 3;

    protected override void OnStart()
    {
        PlayerPanel.Clicked += ToggleControls;
        PlayButton.Clicked += TogglePlay;
        SkipButton.Clicked += VideoPlayerWrapper.Skip;
        VideoPlayerWrapper.OnControlVisibilityChangedEvent += ShowBar;
        VideoPlayerWrapper.OnPlayerStatusChangedEvent += ShowStatus;
        VideoPlayerWrapper.OnTimeChangedEvent += ShowTime;
        VideoPlayerWrapper.OnStartedEvent += ShowLength;
        // Must come after the handlers are added: it is ShowBar, called by the event, that hides
        // the bar.
        VideoPlayerWrapper.SetControlVisibility(false);
    }

    protected override void OnUpdate()
    {
        if (VideoPlayerWrapper.GetControlVisibility() != ControlVisibility.Visible)
        {
            return;
        }

        // The bar stays while the film rests: without it there is no way on.
        var rests = VideoPlayerWrapper.GetStatus() == VideoPlayerStatus.Paused;
        if ((_controlAutoHideCounter += Time.DeltaTime) < (rests ? LongestRestSeconds : ControlAutoHideSeconds))
        {
            return;
        }

        // A film that starts again here keeps its bar for another ControlAutoHideSeconds, as the
        // count begins anew.
        _controlAutoHideCounter = 0;
        if (rests)
        {
            VideoPlayerWrapper.Play();
        }
        else
        {
            VideoPlayerWrapper.SetControlVisibility(false);
        }
    }

    protected override void OnDestroy()
    {
        PlayerPanel.Clicked -= ToggleControls;
        PlayButton.Clicked -= TogglePlay;
        SkipButton.Clicked -= VideoPlayerWrapper.Skip;
        VideoPlayerWrapper.OnControlVisibilityChangedEvent -= ShowBar;
        VideoPlayerWrapper.OnPlayerStatusChangedEvent -= ShowStatus;
        VideoPlayerWrapper.OnTimeChangedEvent -= ShowTime;
        VideoPlayerWrapper.OnStartedEvent -= ShowLength;
    }

    /// <summary>
    /// Minutes are not turned into hours: 75 seconds give "01:15" or "1:15", depending on the
    /// format, and 3700 give "61:40".
    /// </summary>
    private static string Clock(int seconds, string format) =>
        string.Format(CultureInfo.InvariantCulture, format, seconds / 60, seconds % 60);

    /// <summary>
    /// A tap on a paused film leaves the bar visible and, through ShowBar, restarts the rest timer.
    /// Otherwise visible becomes hidden, and hidden or unknown becomes visible.
    /// </summary>
    private void ToggleControls() => VideoPlayerWrapper.SetControlVisibility(
        VideoPlayerWrapper.GetStatus() == VideoPlayerStatus.Paused || VideoPlayerWrapper.GetControlVisibility() != ControlVisibility.Visible);

    private void TogglePlay()
    {
        _controlAutoHideCounter = 0;
        // In any other status, such as Stopped, a tap only restarts the timer.
        switch (VideoPlayerWrapper.GetStatus())
        {
            case VideoPlayerStatus.Paused:
                VideoPlayerWrapper.Play();
                break;
            case VideoPlayerStatus.Playing:
                VideoPlayerWrapper.Pause();
                break;
        }
    }

    private void ShowBar(ControlVisibility visibility)
    {
        _controlAutoHideCounter = 0;
        Bar.Active = visibility == ControlVisibility.Visible;
    }

    private void ShowStatus(VideoPlayerStatus status) =>
        PlayButton.Icon = status == VideoPlayerStatus.Paused ? Icon.Play : Icon.Pause;

    private void ShowTime(int seconds)
    {
        ElapsedTime.Words = Clock(seconds, "{0:00}:{1:00}");
        // VideoLength is a float, so 30 of 120 seconds give 0.25. Until the length is known it is
        // 0, and the share stays 0.
        Scrubber.Share = VideoPlayerWrapper.VideoLength > 0 ? seconds / VideoPlayerWrapper.VideoLength : 0;
    }

    private void ShowLength(VideoPlayer player) => TotalTime.Words = Clock((int)player.Length, "{0}:{1:00}");
}
