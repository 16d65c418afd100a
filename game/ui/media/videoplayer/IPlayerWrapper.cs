using Zerin.VideoPlayer.Data;

namespace Zerin.VideoPlayer;

/// <summary>For those who only count how long somebody watches.</summary>
public interface IPlayerWrapper
{
    VideoPlayerStatus GetStatus();
}
