using Zerin.VideoPlayer;
using Zerin.VideoPlayer.Data;

namespace App.UI.Media.Controls;

/// <summary>A film or a song, as its controls see it.</summary>
public interface IPlayback : IPlayerWrapper
{
    event Action<ControlVisibility>? OnControlVisibilityChangedEvent;

    event Action<VideoPlayerStatus>? OnPlayerStatusChangedEvent;

    /// <summary>In seconds; 0 until it is known.</summary>
    float VideoLength { get; }

    /// <summary>In seconds.</summary>
    float Position { get; }

    void Play();

    void Pause();

    void SeekTo(float seconds);

    void SetControlVisibility(bool visible);

    ControlVisibility GetControlVisibility();
}
