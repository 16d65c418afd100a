using Zerin.Engine;
using Zerin.VideoPlayer.Data;

namespace Zerin.VideoPlayer;

/// <summary>Counts how long a film or a song has really been playing. What is played twice counts twice.</summary>
public sealed class CompletionTracking
{
    /// <summary>In seconds.</summary>
    public float WatchTime { get; private set; }

    /// <summary>To be called in every frame.</summary>
    public void OnUpdate(IPlayerWrapper playerWrapper) => WatchTime += playerWrapper.GetStatus() == VideoPlayerStatus.Playing ? Time.DeltaTime : 0;

    /// <summary>Above 1 when parts were played again. Of something whose length nobody knows, all was seen.</summary>
    public float ShareOf(float length) => length > 0 ? WatchTime / length : WatchTime > 0 ? 1 : 0;
}
