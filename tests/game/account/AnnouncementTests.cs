/*
 * Checks which news banners a child sees over the learning path, how often, and where their button
 * leads. Most tests go through Start, which scripts the network's answers, runs the game until the
 * path and its banners have settled, and hands the game to the test to dispose. Games started one
 * after another in a test share one home, so views and opened pages carry over from one to the
 * next. The tests for slow and refused news build the harness themselves, because Start would wait
 * for an answered list.
 */
using System.Text;
using App.Announcements.Scripts;
using App.LearningPath.Scripts;
using App.Loading;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Account;

public sealed class AnnouncementTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so what children have seen never
    /// leaks from one test to another.
    /// </summary>
    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void News_are_shown_to_each_child_until_it_has_seen_them()
    {
        using (var game = Start(Banner("one"), Banner("broken", picture: "/news/lost.png"), Banner("two")))
        {
            // Three are sent, but the picture of "broken" answers 404, so two banners and two dots
            // remain.
            Assert.Equal(["one", "two"], Banners());
            Assert.Equal(2, game.Find("Dots").ChildCount);
            Assert.False(game.Find<LearningPathGame>().IsInputAllowed);
            Assert.True(IsSpeaking(game));

            game.Click("Go");
            game.Run(1);
            // One click closes the whole set, although "two" had not had its turn.
            Assert.Empty(Banners());
            Assert.True(game.Find<LearningPathGame>().IsInputAllowed);
            Assert.False(IsSpeaking(game));
        }

        using (var game = Start(Banner("one"), Banner("two"), Banner("never", times: 0), Banner("often", times: 2)))
        {
            // "one" has used up its single view. "two" was closed unseen in the first game and
            // comes again, while a limit of 0 shows a banner not even once.
            Assert.Equal(["two", "often"], Banners());

            // They turn by themselves, back and forth; that still counts as one view, and each speaks once.
            game.Run(24);
            // The voice lasts 5 seconds, so a look every second cannot miss one that starts again.
            for (var second = 0; second < 30; second++)
            {
                game.Run(1);
                Assert.False(IsSpeaking(game));
            }

            game.Click("Hear again");
            game.RunUntil(() => IsSpeaking(game), 1, "the line once more");
        }

        using (var game = Start(Banner("one"), Banner("two"), Banner("often", times: 2)))
        {
            // "two" has now had its one view. "often" has had one of its two, however many times
            // it turned up in the last game.
            Assert.Equal(["often"], Banners());
            game.LetBrotherPlay();
        }

        using (Start(Banner("one"), Banner("two"), Banner("often", times: 2)))
        {
            // Views are counted for each child: the brother has seen none, so all three are back.
            Assert.Equal(["one", "two", "often"], Banners());
        }
    }

    [Fact]
    public void A_banner_opens_a_page_of_the_game()
    {
        using var game = Start(Banner("book", "ReadingLevel1Announcement"));
        game.Click("Go");
        game.RunUntilScene("AdventureBook");
    }

    [Fact]
    public void A_page_that_a_child_has_opened_since_it_is_news_is_none_any_more()
    {
        // Three views are allowed, so after a single one only the visit to the page can explain
        // why "book" is gone.
        var (book, town) = (Banner("book", "AdventureBook", times: 3), Banner("town", "TicketTownMap", times: 3));
        using (var game = Start(book, town))
        {
            Assert.Equal(["book", "town"], Banners());
            game.Click("Go");
            game.RunUntilScene("AdventureBook");
        }

        // However well it knows the page, there may be something new on it.
        using (var game = Start(book, town, Banner("new books", "AdventureBook")))
        {
            // "new books" leads to the same page as "book" but came after the visit, so it still
            // counts as news.
            Assert.Equal(["town", "new books"], Banners());
            game.LetBrotherPlay();
        }

        using (Start(Banner("book", "AdventureBook")))
        {
            Assert.Equal(["book"], Banners());
        }
    }

    [Fact]
    public void A_banner_to_a_page_that_this_game_lacks_stays_and_can_be_closed()
    {
        using var game = Start(Banner("future", "PageOfNextYear"));
        game.Click("Go");
        game.Run(3);
        // The unknown page must not leave the loading screen up.
        Assert.False(IsCovered);

        // An impatient child doesn't open what lies behind the button.
        var close = GameDriver.PlaceOf(game.Find<AnnouncementView>().CloseButton.Node);
        for (var tap = 0; tap < 3; tap++)
        {
            // The taps go to a place that was measured once, not to the button, so the later ones
            // may land on whatever is there after the banner has gone.
            game.Click(close);
            game.Run(0.15);
        }

        game.Run(2);
        Assert.Empty(Banners());
        Assert.StartsWith("LearningPath_", Scene.Active.Name, StringComparison.Ordinal);
        Assert.True(game.Find<LearningPathGame>().IsInputAllowed);
    }

    [Fact]
    public void A_web_page_opens_for_grown_ups_only()
    {
        const string Page = "https://example.com/news";
        using var game = Start(Banner("web", Page));
        // The wrong answer comes first: the check at the top of the second round then proves that
        // it opened nothing.
        foreach (var isRight in new[] { false, true })
        {
            Assert.Empty(game.OpenedPages);
            game.Click("Go");
            game.AnswerGate(isRight);
        }

        Assert.Equal([Page], game.OpenedPages);
        Assert.False(IsCovered);
    }

    [Fact]
    public void News_without_any_picture_leave_the_path_to_the_child()
    {
        using var game = Start(Banner("broken", picture: "/news/lost.png"));
        game.RunUntil(() => game.Find<LearningPathGame>().IsInputAllowed);
        game.Run(1);
        Assert.Null(Scene.FindAll<AnnouncementViewController>().FirstOrDefault());
    }

    [Fact]
    public void Slow_news_do_not_keep_the_child_from_the_path()
    {
        const int Longest = 8;
        using var game = new GameHarness(_home);
        // The delay is far longer than the 8 seconds allowed below, so the path can only open in
        // time if it does not wait for the news.
        game.Network.Delay("Announcement/Enumerate", seconds: 20);
        game.RunUntilScene("LearningPath_Japan");
        game.RunUntil(static () => !IsCovered, Longest, "the path");
        game.RunUntil(() => game.Find<LearningPathGame>().IsInputAllowed, 1, "a path that answers");
    }

    [Fact]
    public void News_that_cannot_be_had_disturb_nobody()
    {
        using var game = new GameHarness(_home);
        game.Network.Refuse("Announcement/Enumerate");
        // The path may not exist yet while this is asked; FindAll then yields nothing and the run
        // goes on.
        game.RunUntil(static () => Scene.FindAll<LearningPathGame>().Any(static path => path.IsInputAllowed), 60, "a path that answers");
        game.Run(2);
        Assert.False(game.Reads("Something went wrong"));
    }

    private static bool IsCovered => GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp();

    private static string[] Banners() => [.. Scene.FindAll<AnnouncementView>().Select(static view => view.AnnouncementData.Id)];

    /// <summary>
    /// The clip's name differs from the address "/news/voice.wav", so it is the name to compare
    /// here.
    /// </summary>
    private static bool IsSpeaking(GameDriver game) => game.Sounds.Any(static sound => sound.Clip == "sound.wav");

    /// <summary>
    /// Without a route the button only closes the banners. By default a banner may be seen once and
    /// has a picture that can be loaded.
    /// </summary>
    private static CoAnnouncement.AnnouncementObj Banner(string id, string? route = null, string picture = "/news/there.png", int times = 1) => new()
    {
        Id = id,
        Background = picture,
        Audio = "/news/voice.wav",
        MaxTimesSeen = times,
        Route = route is null ? null : new() { Name = route, LoadingType = CoAnnouncement.RouteLoadingType.Full },
    };

    /// <summary>Goes on until the path is open and the banners have come to rest.</summary>
    private GameHarness Start(params CoAnnouncement.AnnouncementObj[] banners)
    {
        var game = new GameHarness(_home);
        // The answers must be in place before the first run, during which the game asks for the
        // news.
        game.Network.Answer("Announcement/Enumerate", new LibraryResponse.ResponseObj
        {
            Success = true,
            Payload = Any.Pack(new CoAnnouncement.EnumerateResponse { Announcements = { banners } }),
        }.ToByteArray());
        // A picture of the game itself serves as a valid PNG for the banners.
        using var picture = game.TakePicture();
        game.Network.Answer("/news/there.png", picture.EncodePng());
        game.Network.Answer("/news/lost.png", "", 404);
        game.Network.Answer("/news/voice.wav", Silence(seconds: 5));
        game.RunUntil(() => Scene.FindAll<LearningPathGame>().Any() && !IsCovered, 30, "the learning path");
        // Input is allowed if there is no banner to show, and a voice is heard if there is one;
        // either ends the wait.
        game.RunUntil(() => game.Find<LearningPathGame>().IsInputAllowed || IsSpeaking(game), what: "the first banner, or none");
        game.Run(2);
        return game;
    }

    /// <summary>
    /// Builds a WAV file in memory: a header of 44 bytes, then 16-bit mono samples that are all
    /// zero.
    /// </summary>
    private static byte[] Silence(int seconds)
    {
        const int Rate = 8000;
        // Two bytes a sample: 5 seconds give 5 * 8000 * 2 = 80000 bytes.
        var length = seconds * Rate * 2;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(Encoding.ASCII.GetBytes("RIFF"));
        // The RIFF size leaves out the first 8 bytes of the file, so 44 - 8 = 36 are added to the
        // samples.
        writer.Write(36 + length);
        writer.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Rate);
        writer.Write(Rate * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write(Encoding.ASCII.GetBytes("data"));
        writer.Write(length);
        writer.Write(new byte[length]);
        return file.ToArray();
    }
}
