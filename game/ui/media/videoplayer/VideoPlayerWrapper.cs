using App.UI.Media.Controls;
using Zerin.Engine;
using Zerin.VideoPlayer.Data;

namespace Zerin.VideoPlayer;

/// <summary>A film with what its controls need to know: whether it plays, its time in whole seconds, whether they are shown.</summary>
public class VideoPlayerWrapper : Component, IPlayback
{
    private VideoPlayerStatus _status;
    private ControlVisibility _controlVisibility;
    private int _lastTime;

    /// <summary>The first picture is there.</summary>
    public event Action<Engine.VideoPlayer>? OnStartedEvent;

    public event Action<ControlVisibility>? OnControlVisibilityChangedEvent;

    /// <summary>Not raised at the end of the film, which has <see cref="OnVideoCompleteEvent"/>.</summary>
    public event Action<VideoPlayerStatus>? OnPlayerStatusChangedEvent;

    public event Action? OnVideoCompleteEvent;

    /// <summary>The film can't be played.</summary>
    public event Action? OnVideoErrorReceived;

    public event Action<int>? OnTimeChangedEvent;

    public required Engine.VideoPlayer Player { get; init; }

    /// <summary>In seconds; 0 until it is known.</summary>
    public float VideoLength => (float)Player.Length;

    public float Position => (float)Player.Time;

    /// <summary>In seconds: what follows is only to be seen.</summary>
    public float LastWord => (float)Player.LastWord;

    /// <summary>Counts as playing while it is still being fetched.</summary>
    public void LoadVideo(string url)
    {
        Player.Url = url;
        Play();
    }

    public void Play()
    {
        Player.Play();
        ChangeStatus(VideoPlayerStatus.Playing);
    }

    public void Pause()
    {
        Player.Pause();
        ChangeStatus(VideoPlayerStatus.Paused);
    }

    public void Stop()
    {
        Player.Stop();
        ChangeStatus(VideoPlayerStatus.Stopped);
    }

    /// <summary>Jumps are ignored until the length of the film is known.</summary>
    public void SeekTo(int frame) => Player.Frame = frame;

    public void SeekTo(float seconds) => Player.Time = seconds;

    public void UseAudioSource(AudioSource source) => Player.Sound = source;

    public void SetControlVisibility(bool visible)
    {
        _controlVisibility = visible ? ControlVisibility.Visible : ControlVisibility.Hidden;
        OnControlVisibilityChangedEvent?.Invoke(_controlVisibility);
    }

    public ControlVisibility GetControlVisibility() => _controlVisibility;

    public VideoPlayerStatus GetStatus() => _status;

    protected override void OnCreate()
    {
        Player.Started += Started;
        Player.EndReached += Ended;
        Player.Failed += Failed;
    }

    protected override void OnUpdate()
    {
        var time = (int)Player.Time;
        if (time != _lastTime)
        {
            _lastTime = time;
            OnTimeChangedEvent?.Invoke(time);
        }
    }

    protected override void OnDestroy()
    {
        Player.Started -= Started;
        Player.EndReached -= Ended;
        Player.Failed -= Failed;
    }

    protected virtual void Started() => OnStartedEvent?.Invoke(Player);

    protected virtual void Ended()
    {
        _status = VideoPlayerStatus.Stopped;
        OnVideoCompleteEvent?.Invoke();
    }

    /// <summary>Ends it without telling of a new status.</summary>
    protected void StopSilently()
    {
        Player.Stop();
        _status = VideoPlayerStatus.Stopped;
    }

    protected void ChangeStatus(VideoPlayerStatus status)
    {
        _status = status;
        OnPlayerStatusChangedEvent?.Invoke(status);
    }

    private void Failed(string error)
    {
        _status = VideoPlayerStatus.Stopped;
        OnVideoErrorReceived?.Invoke();
    }
}
