namespace Zerin.Engine;

/// <summary>Keeps all videos in step with the game's clock.</summary>
internal sealed class VideoStage : IDisposable
{
    private readonly List<VideoPlayer> _players = [];

    public bool IsAnyPlaying => _players.Exists(static player => player.IsPlaying);

    public bool IsAnySpeaking => _players.Exists(static player => player.IsSpeaking);

    /// <summary>The sentences that are said or sung in films now.</summary>
    public IEnumerable<string> Said => _players.SelectMany(static player => player.Said);

    public void Add(VideoPlayer player) => _players.Add(player);

    public void Remove(VideoPlayer player) => _players.Remove(player);

    public void Step(float seconds)
    {
        // A player leaves the list in its own step, and its listeners may start others.
        for (var i = _players.Count - 1; i >= 0; i--)
        {
            if (i < _players.Count)
            {
                Guard.Run(static move => move.Player.Step(move.Seconds), (Player: _players[i], Seconds: seconds), "a video");
            }
        }
    }

    /// <summary>Leaves no program running behind the game.</summary>
    public void Dispose()
    {
        while (_players.Count > 0)
        {
            _players[^1].Stop();
        }
    }
}
