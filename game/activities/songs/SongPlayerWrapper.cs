using App.Audio;
using App.UI.Media.Controls;
using Zerin.Engine;
using Zerin.VideoPlayer.Data;

namespace App.SongPlayer;

/// <summary>A song on the channel of videos, with what its controls need to know.</summary>
public sealed class SongPlayerWrapper : Component, IPlayback
{
    private IAudioPlayer? _audioPlayer;
    private AudioClip? _song;
    private VideoPlayerStatus _status;
    private ControlVisibility _controlVisibility;
    private float _secondsLeft;

    public event Action? OnCompletedEvent;

    public event Action<ControlVisibility>? OnControlVisibilityChangedEvent;

    public event Action<VideoPlayerStatus>? OnPlayerStatusChangedEvent;

    public float VideoLength => _song?.Length ?? 0;

    public float Position => _status == VideoPlayerStatus.Stopped ? VideoLength : Source?.Time ?? 0;

    private AudioSource? Source => _audioPlayer?.GetVideoAudioSource();

    public void LoadSong(AudioClip song, IAudioPlayer audioPlayer)
    {
        (_song, _audioPlayer) = (song, audioPlayer);
        audioPlayer.GetVideoAudioSource().Clip = song;
        _status = VideoPlayerStatus.Loaded;
    }

    public void Play()
    {
        if (_audioPlayer is null)
        {
            return;
        }

        if (_status == VideoPlayerStatus.Paused)
        {
            _audioPlayer.UnpauseVideo();
        }
        else
        {
            _audioPlayer.PlayVideo(_song);
        }

        _secondsLeft = VideoLength - (Source?.Time ?? 0);
        ChangeStatus(VideoPlayerStatus.Playing);
    }

    public void Pause()
    {
        _audioPlayer?.PauseVideo();
        ChangeStatus(VideoPlayerStatus.Paused);
    }

    public void SeekTo(float seconds)
    {
        if (Source is { } source && _status is VideoPlayerStatus.Playing or VideoPlayerStatus.Paused)
        {
            source.Time = seconds;
            _secondsLeft = VideoLength - seconds;
        }
    }

    public void SetControlVisibility(bool visible)
    {
        _controlVisibility = visible ? ControlVisibility.Visible : ControlVisibility.Hidden;
        OnControlVisibilityChangedEvent?.Invoke(_controlVisibility);
    }

    public ControlVisibility GetControlVisibility() => _controlVisibility;

    public VideoPlayerStatus GetStatus() => _status;

    protected override void OnUpdate()
    {
        // Counted by the time that was played, so that it also ends where no sound device tells.
        if (_status == VideoPlayerStatus.Playing && (_secondsLeft -= Time.DeltaTime) <= 0)
        {
            ChangeStatus(VideoPlayerStatus.Stopped);
            OnCompletedEvent?.Invoke();
        }
    }

    protected override void OnDestroy()
    {
        Display.StaysAwake = false;
        // The channel outlives the song.
        if (Source is { } source && source.Clip == _song)
        {
            source.Stop();
            source.Clip = null;
        }
    }

    private void ChangeStatus(VideoPlayerStatus status)
    {
        _status = status;
        Display.StaysAwake = status == VideoPlayerStatus.Playing;
        OnPlayerStatusChangedEvent?.Invoke(status);
    }
}
