using App.Audio;
using Zerin.Engine;

namespace App.OnboardingVideoPlayer.Scripts;

/// <summary>Plays one film from an address, and lets the child go on before its end.</summary>
public sealed class OnboardingVideo : Component
{
    private const float LeaveSeconds = 0.25f;

    public required IAudioPlayer AudioPlayer { get; init; }

    /// <summary>Holds everything that is seen.</summary>
    public required CanvasGroup Layout { get; init; }

    /// <summary>The dark frame of a film of another shape. It comes with the first picture.</summary>
    public required Node Ground { get; init; }

    public required VideoPlayerWrapper VideoPlayerWrapper { get; init; }

    /// <summary>The film has ended, or the child went on.</summary>
    public Action? OnDone { get; set; }

    public Action? OnErrorReceived { get; set; }

    public Action? OnStarted { get; set; }

    /// <summary>Starts at once. The context says where the film is shown.</summary>
    public void Init(string videoUrl, string context)
    {
        VideoPlayerWrapper.UseAudioSource(AudioPlayer.GetVideoAudioSource());
        VideoPlayerWrapper.LoadVideo(videoUrl, context);
    }

    /// <summary>Fades from its last picture to what stands behind it, and ends.</summary>
    public void Leave()
    {
        Ground.Active = false; // It would shine through the film.
        Layout.TakesPointer = false;
        Layout.Interactable = false;
        Layout.FadeTo(0, LeaveSeconds).OnComplete(Node.Destroy);
    }

    protected override void OnEnable()
    {
        VideoPlayerWrapper.OnVideoCompleteEvent += TellDone;
        VideoPlayerWrapper.OnVideoSkipEvent += TellDone;
        VideoPlayerWrapper.OnVideoErrorReceived += TellError;
        VideoPlayerWrapper.OnStartedEvent += TellStart;
    }

    protected override void OnDisable()
    {
        VideoPlayerWrapper.OnVideoCompleteEvent -= TellDone;
        VideoPlayerWrapper.OnVideoSkipEvent -= TellDone;
        VideoPlayerWrapper.OnVideoErrorReceived -= TellError;
        VideoPlayerWrapper.OnStartedEvent -= TellStart;
    }

    private void TellDone() => OnDone?.Invoke();

    private void TellError() => OnErrorReceived?.Invoke();

    private void TellStart(VideoPlayer player)
    {
        Ground.Active = true;
        OnStarted?.Invoke();
    }
}
