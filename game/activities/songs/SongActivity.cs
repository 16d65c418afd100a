using App.Activities;
using App.Audio;
using App.UI.Kit;
using App.Utilities;
using Kivo.Analytics;
using Zerin.Engine;
using Zerin.State;
using Zerin.VideoPlayer;

namespace App.SongPlayer;

/// <summary>The flow of a song: it is fetched, sung, and worth as many stars as was listened to.</summary>
internal sealed class SongActivity : Activity
{
    // They don't stand in the content: a song asks for more than a film, as one hears it to the end anyway.
    private static readonly (float Share, int Stars)[] StarsOfShares = [(0.95f, 3), (0.6f, 2), (0.3f, 1)];

    // How tall the friends are beside each other, and what they play.
    private static readonly Dictionary<string, (float Height, string Instrument)> Band = new()
    {
        [Speakers.Kivo] = (330, "sound_band_clap"),
        [Speakers.Pip] = (215, "sound_band_triangle"),
        [Speakers.Gus] = (345, "sound_band_drum"),
        [Speakers.Mo] = (340, "sound_band_shaker"),
    };

    private readonly CompletionTracking _listened = new();
    private readonly List<Dancer> _friends = [];
    private AudioClip? _song;
    private Texture? _cover;

    public required SongPlayerWrapper Player { get; init; }

    public required PlayerControls Controls { get; init; }

    public required Text Title { get; init; }

    public required Image CoverPicture { get; init; }

    public required Lyrics Lyrics { get; init; }

    public required UiNode Dancers { get; init; }

    /// <summary>To be seen while nobody sings.</summary>
    public required BandNotes Notes { get; init; }

    public required SungThing Thing { get; init; }

    protected override (float Earned, float Possible)? Rating => _song is null ? null : (MathF.Min(_listened.WatchTime, Player.VideoLength), Player.VideoLength);

    private static IAudioPlayer Audio => GlobalContext.Need<IAudioPlayer>();

    protected override async Task Open(CancellationToken ct)
    {
        var song = (await RequestContent<LpSong.GetSongContentResponse>(ct)).Game;
        Describe(LabelOf(song.AudioPath));
        await Fetch(song, ct);
        Title.Words = song.Name;
        CoverPicture.Texture = _cover;
        Lyrics.Load(song.Lyrics, _song!.Words); // Without a song the flow has ended.
        Lyrics.Sung += Thing.Name;
        await SungThing.Load().WaitAsync(ct);
        await InviteFriends(_song, ct);
        await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(BeginSession);
        Controls.GoBack = PressBackButton;
        await Sing(_song, ct);
        Player.SetControlVisibility(false);
        Audio.KillAllAudio();
        var share = _listened.ShareOf(Player.VideoLength);
        var stars = StarsOfShares.FirstOrDefault(step => share >= step.Share).Stars;
        Win(stars, share);
        await End(stars, share, (screen, goOn) => screen.ShowStarLayout(goOn, stars), ct);
    }

    protected override void OnUpdate()
    {
        _listened.OnUpdate(Player);
        Lyrics.MoveTo(Player.Position);
        _friends.ForEach(friend => friend.MoveTo(Player.Position));
        Notes.Active = Lyrics.Shown.Words.Length == 0;
        Notes.MoveTo(_song?.Beats ?? [], Player.Position);
    }

    protected override void OnCancelled(KivoActivityCancelReason reason)
    {
        Audio.KillAllAudio();
        base.OnCancelled(reason);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        CoverPicture.Texture = null;
        _cover?.Dispose();
        _song?.Dispose();
    }

    /// <summary>The name of its file.</summary>
    private static string LabelOf(string path) => path.Split('/')[^1].Split('.')[0];

    private async Task Fetch(LpSong.Game song, CancellationToken ct)
    {
        var address = GlobalContext.Need<ApiUrl>();
        _song = await DownloadUtilities.DownloadAudioClip(address.GetCdnUrl(song.AudioPath), AudioType.OggVorbis).WaitAsync(ct) ??
                throw new TimeoutException($"The song '{song.Name}' didn't come.");

        // Without its picture a song is still a song.
        _cover = song.Icon.Length == 0 ? null : await DownloadUtilities.DownloadTexture2d(address.GetCdnUrl(song.Icon)).WaitAsync(ct);
    }

    private async Task InviteFriends(AudioClip song, CancellationToken ct)
    {
        var singers = song.Singers.Select(static name => name.ToLowerInvariant()).Where(Band.ContainsKey).DefaultIfEmpty(Speakers.Kivo).ToArray();
        await Figures.Load([.. singers.Select(Figures.NameOf)]).WaitAsync(ct);
        foreach (var singer in singers)
        {
            var (height, instrument) = Band[singer];
            UiSounds.Prepare(instrument);
            var figure = new Skeleton { Data = Figures.Of(Figures.NameOf(singer)) };
            var friend = new Dancer { Song = song, Figure = figure, Instrument = instrument, StepsAhead = _friends.Count * 2 };
            var shadow = new UiNode("Shadow", new Plate { Radius = Plate.Pill, Fill = Palette.Ink.WithAlpha(0.2f) }) { Size = new(height * 0.5f, height * 0.09f) };
            Dancers.Children.Add(new UiNode($"{singer}'s place")
            {
                Size = new(height),
                Children = { shadow.PlacedAt(Anchors.Bottom, new(0, 2)), new UiNode(singer, figure, friend) { Anchors = Anchors.Fill, Size = default } },
            });
            figure.Set(1, "blink", loop: true);
            _friends.Add(friend);
        }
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
