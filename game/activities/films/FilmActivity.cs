using App.Activities.Frame;
using App.UI.Media.Controls;
using Google.Protobuf;
using Zerin.Engine;
using Zerin.VideoPlayer;

namespace App.Activities.Films;

/// <summary>The flow of an activity that is a film: it is watched, and the stars follow the share that was.</summary>
internal sealed class FilmActivity<T> : Activity where T : IMessage<T>, new()
{
    // Then the child can go back, if the film is still on its way.
    private const float MostSecondsInClouds = 4;

    private readonly CompletionTracking _watched = new();
    private bool _isToBeSeen;

    /// <summary>Where the film lies, after the address of all content.</summary>
    public required Func<T, string> PathOf { get; init; }

    public required VideoPlayerWrapper Player { get; init; }

    public required PlayerControls Controls { get; init; }

    protected override GameResult? Result => _watched.Share is { } share ? Rate(share) : null;

    protected override (float Earned, float Possible)? Rating => (MathF.Min(_watched.WatchTime, Player.VideoLength), Player.VideoLength);

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<T>(ct);
        await MakeScoreScreen(ct);
        Controls.GoBack = PressBackButton;
        Player.UseAudioSource(Audio.GetVideoAudioSource());
        var film = Watch(Addresses.GetCdnUrl(PathOf(content)), ct);
        await Loop.First([WaitAtFirstPicture(), film, Loop.Seconds(MostSecondsInClouds, ct)], ct);
        _isToBeSeen = true;
        await Reveal(ct);
        Run(BeginSession);
        if (!film.IsCompleted)
        {
            Player.Play();
        }

        await film;
        Player.SetControlVisibility(false);
        Audio.KillAllAudio();
        _watched.End(Player.VideoLength);
        await End(ct);
    }

    protected override void OnUpdate() => _watched.OnUpdate(Player, Player.LastWord);

    /// <summary>The clouds stay until there is something to see, and nothing is missed behind them.</summary>
    private Task WaitAtFirstPicture()
    {
        var isThere = new TaskCompletionSource();
        Player.OnStartedEvent += Hold;
        return isThere.Task;

        void Hold(VideoPlayer film)
        {
            Player.OnStartedEvent -= Hold;
            if (!_isToBeSeen)
            {
                film.Pause();
            }

            Loop.Complete(isThere);
        }
    }

    private async Task Watch(string url, CancellationToken ct)
    {
        var end = new TaskCompletionSource();
        Player.OnVideoCompleteEvent += () => Loop.Complete(end);
        Player.OnVideoErrorReceived += () => end.TrySetException(new ActivityContentException("The film can't be played."));
        Player.LoadVideo(url);
        await end.Task.WaitAsync(ct);
    }
}
