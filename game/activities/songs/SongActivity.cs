using App.Activities;
using App.Activities.Frame;
using App.Activities.Songs;
using App.UI.Audio;
using App.UI.Kit;
using App.UI.Media.Controls;
using App.Utilities;
using Kivo.Rules;
using Zerin.Engine;
using Zerin.VideoPlayer;

namespace App.SongPlayer;

/// <summary>The flow of a song: it is fetched, sung, and worth as many stars as was listened to.</summary>
internal sealed class SongActivity : Activity
{
    // They don't stand in the content: a song asks for more than a film, as one hears it to the end anyway.
    private static readonly (float Share, int Stars)[] StarsOfShares = [(0.95f, 3), (0.6f, 2), (0.3f, 1)];

    private static readonly Dictionary<string, string> Instruments = new()
    {
        [Speakers.Kivo] = OwnEffects.Clap,
        [Speakers.Pip] = OwnEffects.Triangle,
        [Speakers.Gus] = OwnEffects.Drum,
        [Speakers.Mo] = OwnEffects.Shaker,
    };

    private readonly CompletionTracking _listened = new();
    private AudioClip? _song;
    private Texture? _cover;
    private float _lastWord;

    public required SongPlayerWrapper Player { get; init; }

    public required PlayerControls Controls { get; init; }

    public required FilmStage Stage { get; init; }

    /// <summary>Lie over the stage, to be touched.</summary>
    public required UiNode Dancers { get; init; }

    public required TitleCard Card { get; init; }

    public required Lyrics Lyrics { get; init; }

    /// <summary>To be seen while nobody sings.</summary>
    public required BandNotes Notes { get; init; }

    protected override GameResult? Result => _listened.Share is { } share ? new(StarsOfShares.FirstOrDefault(step => share >= step.Share).Stars, share) : null;

    protected override (float Earned, float Possible)? Rating => _song is null ? null : (MathF.Min(_listened.WatchTime, Player.VideoLength), Player.VideoLength);

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpSong.GetSongContentResponse>(ct);
        var song = content.Game;
        Describe(LabelOf(song.AudioPath));
        await Fetch(song, ct);
        Lyrics.Load(song.Lyrics, _song!.Words); // Without a song the flow has ended.
        _lastWord = song.Lyrics.Select(static line => line.EndTime).DefaultIfEmpty(_song.Length).Max();
        await SetStage(content.Videos?.Practice, _song.Singers).WaitAsync(ct);
        var keepsCover = !Stage.HasFilm && _cover is not null; // There is nothing else to look at.
        Card.Show(song.Name, _cover, keepsCover ? float.PositiveInfinity : song.Lyrics.FirstOrDefault()?.StartTime ?? 0);
        await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(BeginSession);
        Controls.GoBack = PressBackButton;
        await Sing(_song, ct);
        Player.SetControlVisibility(false);
        Audio.KillAllAudio();
        _listened.End(Player.VideoLength);
        await End(ct);
    }

    protected override void OnUpdate()
    {
        _listened.OnUpdate(Player, _lastWord);
        Lyrics.MoveTo(Player.Position);
        Stage.MoveTo(Player.Position);
        Card.MoveTo(Player.Position);
        Notes.Active = Lyrics.Shown.Words.Length == 0;
        Notes.MoveTo(_song?.Beats ?? [], Player.Position);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Card.Show("", null, 0);
        _cover?.Dispose();
        _song?.Dispose();
    }

    /// <summary>The name of its file.</summary>
    private static string LabelOf(string path) => path.Split('/')[^1].Split('.')[0];

    private async Task Fetch(LpSong.Game song, CancellationToken ct)
    {
        _song = await FetchRecording(Addresses.GetCdnUrl(song.AudioPath), ct);

        // Without its picture a song is still a song.
        _cover = song.Icon.Length == 0 ? null : await DownloadUtilities.DownloadTexture2d(Addresses.GetCdnUrl(song.Icon)).WaitAsync(ct);
    }

    /// <summary>What isn't there, or is no recording, won't be there the next time either: the path goes on without it.</summary>
    private static async Task<AudioClip> FetchRecording(string url, CancellationToken ct)
    {
        var answer = await Http.Send(new HttpRequest("GET", url), ct);
        ct.ThrowIfCancellationRequested();
        if (!answer.Succeeded && answer.Status is not (404 or 410))
        {
            throw new TimeoutException($"The song {url} didn't come: {answer.Error}");
        }

        var recording = answer.Succeeded ? await Background.Run(() => AudioClip.Decode("song.ogg", answer.Body), ct) : null;
        return recording ?? throw new ActivityContentException($"There is no song at {url}.");
    }

    /// <summary>Opens the film in front of which children sing along. A song without one is still a song.</summary>
    private async Task SetStage(string? film, IEnumerable<string> singers)
    {
        if (film is not { Length: > 0 })
        {
            return;
        }

        if (await Stage.Open(Addresses.GetCdnUrl(film)) is { } problem)
        {
            Log.Warning($"The stage of a song stays empty: {problem}.");
        }

        foreach (var friend in singers.Select(static name => name.ToLowerInvariant()).Where(Instruments.ContainsKey))
        {
            UiSounds.Prepare(Instruments[friend]);
            Dancers.Children.Add(new UiNode(friend, new Image(), new Dancer { Stage = Stage, Instrument = Instruments[friend] }));
        }

        await UiSounds.Ready();
    }

    private async Task Sing(AudioClip song, CancellationToken ct)
    {
        var end = new TaskCompletionSource();
        Player.OnCompletedEvent += () => Loop.Complete(end);
        Player.LoadSong(song, Audio);
        Player.Play();
        await end.Task.WaitAsync(ct);
    }
}
