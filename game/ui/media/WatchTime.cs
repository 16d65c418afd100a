using Zerin.VideoPlayer.Data;

namespace Zerin.VideoPlayer;

/// <summary>Counts how long a film or a song has really been playing. What is played twice counts twice.</summary>
public sealed class WatchTime
{
    public float Seconds { get; private set; }

    /// <summary>To be called in every frame.</summary>
    public void Count(IPlayerWrapper player, float seconds) => Seconds += player.GetStatus() == VideoPlayerStatus.Playing ? seconds : 0;

    /// <summary>Above 1 when parts were played again. Of something whose length nobody knows, all was seen.</summary>
    public float ShareOf(float length) => length > 0 ? Seconds / length : Seconds > 0 ? 1 : 0;
}
