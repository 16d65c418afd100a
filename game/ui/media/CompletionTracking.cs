using App.UI.Media.Controls;
using Zerin.Engine;
using Zerin.VideoPlayer.Data;

namespace Zerin.VideoPlayer;

/// <summary>Counts how much of a film or a song was played. Whoever leaves after its last word has missed nothing.</summary>
public sealed class CompletionTracking
{
    private bool _isAllSaid;

    /// <summary>In seconds.</summary>
    public float WatchTime { get; private set; }

    /// <summary>What was played of the whole, from 0 to 1. Null until the last word has been said.</summary>
    public float? Share { get; private set; }

    /// <summary>To be called in every frame.</summary>
    /// <param name="player">What is watched or heard.</param>
    /// <param name="lastWord">The second in which it has been said.</param>
    public void OnUpdate(IPlayback player, float lastWord)
    {
        if (player.GetStatus() != VideoPlayerStatus.Playing)
        {
            return;
        }

        WatchTime += Time.DeltaTime;
        var wasAllSaid = _isAllSaid;
        _isAllSaid = player.VideoLength > 0 && player.Position >= lastWord;
        if (_isAllSaid && !wasAllSaid)
        {
            Share = ShareOf(player.VideoLength, player.VideoLength - player.Position);
        }
    }

    /// <summary>To be called when it has ended.</summary>
    public void End(float length) => Share = ShareOf(length, 0);

    /// <summary>Of something whose length nobody knows, all was seen.</summary>
    private float ShareOf(float length, float rest) => length > 0 ? MathF.Min(1, (WatchTime + rest) / length) : WatchTime > 0 ? 1 : 0;
}
