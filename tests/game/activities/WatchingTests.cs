using App.Activities;
using App.Activities.Frame.ScoreScreen;
using App.UI.Media;
using App.UI.Media.Controls;
using Kivo.Server;
using Zerin.Engine;
using Zerin.VideoPlayer.Data;

namespace Kivo.Tests.Activities;

/// <summary>Films and songs: what is watched and heard.</summary>
public sealed class WatchingTests : IDisposable
{
    private const int Film = 3000;
    private const int MissingFilm = 3001;
    private const int ReadAloud = 3700;
    private const int Song = 3900;
    private const string SongFile = "/content/songs/ball.ogg";

    private readonly GameHarness _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(Film)]
    [InlineData(ReadAloud)]
    [InlineData(Song)]
    public void Who_stays_to_the_end_wins_three_stars(int activity)
    {
        var told = Open(activity);
        _game.RunUntil(() => _game.TryFind("Stars") is not null, 30, "the stars");
        Assert.Equal(3, Stars());
        _game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], told);
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(Film)]
    [InlineData(Song)]
    public void Who_winds_to_the_end_has_not_watched_it(int activity)
    {
        Open(activity);
        var player = Player();
        player.SeekTo(player.VideoLength - 0.3f);
        _game.RunUntil(() => _game.TryFind("Stars") is not null, 10, "the stars");
        Assert.InRange(Stars(), 0, 1);
    }

    [Fact]
    public void Who_leaves_a_song_after_its_first_line_has_won_nothing_yet()
    {
        var told = Open(Song);
        _game.RunUntil(static () => Player().Position >= 3, 10, "the second line");
        _game.ClickWhenReady("Back");
        _game.RunUntilScene("LearningPath_Japan");
        Assert.Equal(["back"], told);
    }

    [Fact]
    public void A_pause_stops_it_until_the_child_goes_on()
    {
        Open(Film);
        _game.ClickWhenReady("Pause");
        _game.Run(seconds: 0.1);
        var place = Player().Position;
        _game.Run(seconds: 20);
        Assert.Equal(place, Player().Position);
        _game.ClickWhenReady("Go on");
        _game.Run(seconds: 1);
        Assert.Equal(place + 1, Player().Position, 0.2);
    }

    [Theory]
    [InlineData(Film)]
    [InlineData(Song)]
    public void It_goes_on_where_the_slider_is_let_go(int activity)
    {
        Open(activity);
        _game.Press("Handle");
        _game.Move(_game.Find("Place"));
        _game.Run(seconds: 0.5);
        var place = Player().Position;
        Assert.Equal(Player().VideoLength / 2, place, 0.2);
        _game.Release();
        _game.Run(seconds: 1);
        Assert.Equal(place + 1, Player().Position, 0.2);
    }

    [Theory]
    [InlineData(2, 0.5)]
    [InlineData(1, 1.5)]
    public void A_hand_that_lies_on_the_bar_does_not_end_a_song(int fingers, double seconds)
    {
        Open(Song);
        var (bar, place) = (GameDriver.PlaceOf(_game.Find("Place")) + new System.Numerics.Vector2(280, 0), Player().Position);
        for (var finger = 7; finger < 7 + fingers; finger++)
        {
            _game.Press(bar - new System.Numerics.Vector2(0, 20 * (finger - 7)), finger);
        }

        _game.Run(seconds);
        for (var finger = 7; finger < 7 + fingers; finger++)
        {
            _game.Release(bar, finger);
        }

        _game.Run(seconds: 0.5);
        Assert.Equal(place + 0.5, Player().Position, 0.2);
    }

    [Fact]
    public void A_song_shows_each_line_and_marks_each_word_as_it_is_sung()
    {
        Open(Song);
        foreach (var (second, line, word) in ((float, string, string)[])
            [
                (0.5f, "", ""), (0.9f, "Hello, ball!", ""), (1.1f, "Hello, ball!", "Hello,"), (1.4f, "Hello, ball!", "Hello,"), (1.6f, "Hello, ball!", "ball!"),
                (2.9f, "Bye, ball!", ""), (3.1f, "Bye, ball!", "Bye,"), (3.6f, "Bye, ball!", "ball!"), (5.2f, "", ""),
            ])
        {
            _game.RunUntil(() => Player().Position >= second, 20, "the next word");
            var shown = (LitText)_game.Find("Lyrics");
            var mark = shown.Children.OfType<UiNode>().SingleOrDefault(static node => node is { Name: "Mark", Active: true });
            var marked = shown.Children.OfType<UiNode>().Where(node => node != mark && node.At == mark?.At);
            Assert.Equal((line, word), (shown.Words, string.Concat(marked.Select(static node => node.Name))));
        }
    }

    [Fact]
    public void A_friend_that_is_touched_plays_along_with_the_song()
    {
        _game.Home.Service.Troubles.Add(new Trouble { At = "/content/songs/", Delay = TimeSpan.FromSeconds(0.5) }); // The buttons don't go before it has begun.
        Open(Song);
        _game.Click("kivo");
        Assert.Contains(_game.Sounds, static sound => sound.Clip == "sound_band_clap");
        Assert.Equal(VideoPlayerStatus.Playing, Player().GetStatus());
        Assert.Equal(ControlVisibility.Visible, Player().GetControlVisibility());
    }

    [Fact]
    public void A_song_without_a_stage_shows_its_picture_while_it_is_sung()
    {
        _game.Network.Answer("/content/songs/ball.film", "", 404);
        Open(Song);
        _game.RunUntil(static () => Player().Position >= 3, 10, "the second line");
        Assert.NotNull(_game.TryFind("Cover"));
    }

    [Fact]
    public void A_film_that_is_gone_does_not_keep_the_child()
    {
        var told = _game.OpenActivity(MissingFilm);
        _game.RunUntil(static () => !Scene.FindAll<Activity>().Any(), 30, "the way back");
        Assert.Equal(["complete"], told);
    }

    [Theory]
    [InlineData(404, "", true)]
    [InlineData(200, "<html>no song</html>", true)]
    [InlineData(503, "", false)]
    public void A_song_that_is_gone_is_passed_over_and_one_that_is_late_is_tried_again(int status, string answer, bool isPassedOver)
    {
        _game.Network.Answer(SongFile, answer, status);
        var told = _game.OpenActivity(Song);
        _game.RunUntil(static () => !Scene.FindAll<Activity>().Any(), 30, "the way back");
        Assert.Equal(isPassedOver ? ["complete"] : [], told);
    }

    private static IPlayback Player() => Scene.FindAll<Component>().OfType<IPlayback>().Single();

    private IReadOnlyList<string> Open(int activity)
    {
        var told = _game.OpenActivity(activity);
        _game.RunUntil(static () => Player().Position > 0.05f, 30, "the beginning");
        return told;
    }

    /// <summary>Golden ones on the score screen.</summary>
    private int Stars()
    {
        _game.Run(seconds: 3);
        return ((StarParade)_game.Find("Stars")).Lit;
    }
}
