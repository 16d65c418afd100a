using System.Numerics;
using App.Activities.Books.Pages;
using App.Activities.Books.Turns;
using App.BookActivity.Scripts;
using App.ScoreScreen.Scripts;
using BookPlayer.Scripts.Bookplayer;
using Kivo.Tests.Play;
using Zerin.BookPlayer.V3;
using Zerin.Bookplayer.V1;
using Zerin.Engine;
using Zerin.UIServices.V1.Interfaces;

namespace Kivo.Tests.Books;

/// <summary>A book of three spreads: its cover lasts until 3, each spread 4 seconds, and its back cover shows at 15.</summary>
public sealed class BookTests : IDisposable
{
    private const int TheEgg = 3200;

    private static readonly Vector2 RightEdge = new(1560, 500);

    private readonly GameHarness _game = new();
    private readonly IReadOnlyList<string> _told;
    private readonly ECSTimelineController _clock;

    public BookTests()
    {
        _told = _game.OpenActivity(TheEgg);
        _game.Uncover();
        _clock = _game.Find<ECSTimelineController>();
    }

    private BookObjects Objects => _game.Find<BookPlayerContext>().Services.Resolve<BookObjects>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_child_that_listens_to_the_end_wins_three_stars()
    {
        _game.Click("ReadToMe");
        ReadUntil(5);
        Assert.Contains(_game.Sounds, static sound => sound is { Clip: "1.ogg", Group: "Voice" });

        _game.RunUntil(static () => Scene.FindAll<ScoreScreenController>().Any(), 20, "the stars");
        _game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], _told);
        Assert.Equal(3, BookActivity.StarsOf(0.95f));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(0.5, 3)] // Each word has been said.
    [InlineData(-0.5, 2)]
    public void Who_turns_the_pages_wins_as_much_as_was_said(double sinceLastWord, int stars)
    {
        _game.Click("ReadToMe");
        foreach (var lastWord in new[] { 5.4, 9.4, 13.4 })
        {
            ReadUntil(lastWord + sinceLastWord);
            _game.Click(RightEdge);
        }

        _game.RunUntil(static () => Scene.FindAll<ScoreScreenController>().Any(), 20, "the stars");
        _game.TakeStarsAndTickets();
        var result = _game.Network.Sent.Single(static request => request.Url.Contains("ActivitySession/End", StringComparison.Ordinal));
        Assert.Equal(stars, PsActivitySession.EndRequest.Parser.ParseFrom(result.Body).StarsEarned);
    }

    [Theory]
    [InlineData(0.95f, 3)]
    [InlineData(0.9499f, 2)]
    [InlineData(0.6f, 2)]
    [InlineData(0.3f, 1)]
    [InlineData(0.29f, 0)]
    [InlineData(float.NaN, 0)]
    public void Stars_follow_what_was_listened_to(float share, int stars) => Assert.Equal(stars, BookActivity.StarsOf(share));

    [Fact]
    public void A_hand_that_rolls_on_the_table_leaves_the_green_button_to_a_finger()
    {
        var hand = new Vector2(1750, 200);
        _game.Press(hand, finger: 7);
        _game.Move(hand + new Vector2(60, 0), finger: 7);
        _game.Click("ReadToMe");
        ReadUntil(4);
    }

    [Fact]
    public void The_controls_come_only_when_they_are_called()
    {
        _game.Click("ReadToMe");
        _game.RunUntil(
            () =>
            {
                Assert.Null(Scene.FindAll<Slider>().FirstOrDefault(slider => slider.IsActive && GameDriver.PlaceOf(slider.Node).Y > 0));
                return _clock.GetTimeValue() > 5;
            },
            20,
            "the first page");
        _game.Click(new Vector2(960, 200));
        _game.Run(1);
        Assert.Contains(Scene.FindAll<Slider>(), static slider => GameDriver.PlaceOf(slider.Node).Y > 0);
    }

    [Fact]
    public void A_book_that_is_wound_to_its_end_waits_for_the_finger()
    {
        _game.Click("ReadToMe");
        ReadUntil(5);
        _game.Click(new Vector2(960, 200));
        _game.Run(1);
        var bar = ((UiNode)Scene.FindAll<Slider>().First(static slider => slider.Node.ActiveInTree).Node).WorldCorners();
        _game.Press((bar[0] + bar[1]) / 2);
        _game.Move((bar[2] + bar[3]) / 2);
        _game.Run(6);
        Assert.Empty(Scene.FindAll<ScoreScreenController>());
        _game.Release();
        _game.RunUntil(static () => Scene.FindAll<ScoreScreenController>().Any(), 20, "the stars");
    }

    [Fact]
    public void Each_page_lies_where_it_belongs_at_every_moment_also_after_winding()
    {
        _game.Click("ReadToMe");
        ReadUntil(3.3);
        AssertLies("front", "CoverLeftContainer");
        AssertLies("1-right", "PageStaticRightContainer");
        ReadUntil(5);
        AssertLies("1-left", "InsideCoverLeftContainer");
        ReadUntil(7.3);
        AssertLies("1-right", "PageAnimatedLeftContainer");
        AssertLies("2-left", "PageAnimatedRightContainer");
        AssertLies("2-right", "PageStaticRightContainer");
        ReadUntil(8);
        AssertLies("2-left", "PageStaticLeftContainer");

        WindTo(12);
        AssertLies("3-left", "PageStaticLeftContainer");
        AssertLies("3-right", "InsideCoverRightContainer");
        WindTo(5);
        AssertLies("1-left", "InsideCoverLeftContainer");
        AssertLies("1-right", "PageStaticRightContainer");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_word_lights_up_when_it_is_spoken_also_after_a_jump_back()
    {
        _game.Click("ReadToMe");
        ReadUntil(3.98);
        Assert.Empty(Objects.Highlights);
        ReadUntil(4.02);
        Assert.Equal(["1-word0"], Objects.Highlights.Keys);
        ReadUntil(6);
        Assert.Equal(["1-word0", "1-word1"], Objects.Highlights.Keys.Order());

        WindTo(4.5);
        Assert.Equal(["1-word0"], Objects.Highlights.Keys);
        ReadUntil(5.1);
        Assert.Equal(2, Objects.Highlights.Count);
    }

    [Fact]
    public void What_was_read_stays_marked_until_its_page_has_turned()
    {
        _game.Click("ReadToMe");
        ReadUntil(6.9);
        _game.RunUntil(
            () =>
            {
                var isOver = _clock.GetTimeValue() >= 7.6;
                Assert.True(isOver || Objects.Highlights.Count == 2);
                return isOver;
            },
            20,
            "the next page");
    }

    [Theory]
    [InlineData(0.05, true)]
    [InlineData(0.6, true)]
    [InlineData(1.5, false)]
    public void A_tap_turns_the_page_also_when_a_small_finger_stays_a_while(double seconds, bool turns)
    {
        _game.Click("ReadToMe");
        ReadUntil(4.5);
        _game.Press(RightEdge);
        _game.Run(seconds);
        _game.Release();
        Assert.Equal(turns, _game.Find<ECSBookPlayerUIViewController>().IsForwardScrolling);
    }

    [Theory]
    [InlineData(1000, 5)]
    [InlineData(400, 7.6)]
    public void A_page_that_is_let_go_falls_to_the_nearer_side(float letGoAt, double goesOnAt)
    {
        _game.Click("ReadToMe");
        ReadUntil(5);
        _game.Press(RightEdge);
        for (var x = RightEdge.X; x > letGoAt; x -= 40)
        {
            _game.Move(RightEdge with { X = x });
            _game.Step(3);
        }

        Assert.True(_game.Find("PageAnimatedModel").ActiveInTree);
        _game.Release();
        _game.RunUntil(() => _clock.CurrentState == TimelineState.Play && _game.TryFind("PageAnimatedModel") is null, 3, "the page on its side");
        Assert.Equal(goesOnAt, _clock.GetTimeValue(), 0.3);
    }

    /// <summary>The click in the middle shows the controls, and other gestures are held back for a while after it.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void Whatever_else_fingers_do_a_page_falls_and_the_voice_goes_on(bool clicksBefore, bool hasSecondFinger)
    {
        const long Second = 1;
        _game.Click("ReadToMe");
        ReadUntil(5);
        if (clicksBefore)
        {
            _game.Click(new Vector2(960, 200));
        }

        _game.Press(RightEdge);
        _game.Move(RightEdge with { X = 1200 });
        if (hasSecondFinger)
        {
            _game.Press(new Vector2(700, 300), Second);
        }

        _game.Move(RightEdge with { X = 900 });
        _game.Release();
        _game.Release(new Vector2(700, 300), Second);
        _game.RunUntil(() => _clock.CurrentState == TimelineState.Play && _game.TryFind("PageAnimatedModel") is null, 3, "the page on its side");
        ReadUntil(9);
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(0.1, -200, true)]
    [InlineData(1.5, -200, true)]
    [InlineData(1.5, 0, false)] // It only holds the tablet.
    public void Two_fingers_bring_the_book_nearer_also_after_a_rest_and_one_beside_a_thumb_turns_the_page(double seconds, float way, bool isNearer)
    {
        _game.Click("ReadToMe");
        ReadUntil(5);
        var thumb = new Vector2(500, 400);
        _game.Press(thumb, finger: 7);
        _game.Run(seconds);
        _game.Press(RightEdge, finger: 8);
        for (var part = 0f; part <= 1; part += 0.1f)
        {
            _game.Move(thumb + new Vector2(way * part, 0), finger: 7);
            _game.Move(RightEdge + new Vector2((isNearer ? 200 : -900) * part, 0), finger: 8);
        }

        Assert.Equal((isNearer, !isNearer), (_game.Find<BookPinchZoom>().IsZoomedIn, _game.TryFind("PageAnimatedModel") is { ActiveInTree: true }));
    }

    [Fact]
    public void Small_hands_leave_no_page_in_the_air()
    {
        var page = _game.Find<BookPlayerContext>().Services.Resolve<HeldPage>();
        var (hands, taken) = (new ImpatientChild(_game, new Random(2)), new HashSet<double>());
        for (var deed = 1; deed <= 40 && !_told.Contains("complete"); deed++)
        {
            if (_game.TryFind("ReadToMe") is { ActiveInTree: true })
            {
                _game.ClickWhenReady("ReadToMe");
                ReadUntil(4);
            }

            // From here paper turns both ways.
            WindTo(8);
            _game.Find<BookPinchZoom>().ResetZoom();
            _game.Run(0.7);
            hands.Fumble();
            Assert.False(page.IsHeld, $"The page hangs after deed {deed}.");
            taken.Add(page.ReadUntil);
        }

        Assert.True(taken.Count > 3, "Pages don't follow the finger any more.");
    }

    [Fact]
    public void On_a_page_that_has_been_read_a_tapped_thing_says_what_it_is_and_the_book_waits()
    {
        _game.Click("ReadToMe");
        ReadUntil(5.6);
        _game.Click(new Vector2(1360, 740));
        _game.RunUntil(() => _game.Sounds.Any(static sound => sound.Clip == "back.ogg"), 5, "its name");
        Assert.Equal(5.6, _clock.GetTimeValue(), 0.2);
        _game.RunUntil(() => _clock.GetTimeValue() > 6, 10, "the book to go on");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tapped_thing_whose_name_can_not_be_had_does_not_stop_the_book(bool isSlow)
    {
        _game.Click("ReadToMe");
        ReadUntil(5.6);
        if (isSlow)
        {
            _game.Network.Delay("/manifest.json", 50);
        }
        else
        {
            _game.Network.Refuse("/manifest.json");
        }

        _game.Click(new Vector2(1360, 740));
        _game.RunUntil(() => _clock.CurrentState == TimelineState.Pause, 3, "the book to wait");
        _game.RunUntil(() => _clock.GetTimeValue() > 6, 10, "the book to go on");
    }

    [Fact]
    public void What_was_tapped_once_is_said_again_without_a_server()
    {
        _game.Click("ReadToMe");
        ReadUntil(5.6);
        Tap(isReachable: true);
        _game.RunUntil(() => _game.Sounds.All(static sound => sound.Clip != "back.ogg"), 10, "the end of the word");
        Tap(isReachable: false);

        void Tap(bool isReachable)
        {
            if (!isReachable)
            {
                _game.Network.Refuse("/content/books/");
            }

            _game.Click(new Vector2(1360, 740));
            _game.RunUntil(() => _game.Sounds.Any(static sound => sound.Clip == "back.ogg"), 5, "the word");
        }
    }

    [Fact]
    public void The_pointer_is_a_hand_over_the_book_and_holds_the_page_that_it_turns()
    {
        var cursors = _game.Find<BookPlayerContext>().Services.Resolve<ICursorService>();
        _game.Click("ReadToMe");
        ReadUntil(5);
        _game.Move(RightEdge);
        _game.Step();
        Assert.Equal("open_hand", cursors.ActiveCursorName);
        _game.Press(RightEdge);
        _game.Move(RightEdge with { X = 1000 });
        _game.Step();
        Assert.Equal("closed_hand", cursors.ActiveCursorName);
        _game.Release();
        _game.Move(_game.Find("Back"));
        _game.Step();
        Assert.Null(cursors.ActiveCursorName);
    }

    [Fact]
    public void A_book_whose_voice_is_gone_reads_on_in_silence()
    {
        _game.Network.Refuse("/content/books/3200/2.ogg");
        _game.Click("ReadToMe");
        _game.RunUntil(() => _clock.GetTimeValue() > 9, 60, "the next pages");
    }

    [Fact]
    public void Who_turns_back_from_the_first_page_stands_before_the_closed_book_and_can_open_it_again()
    {
        _game.Click("ReadToMe");
        ReadUntil(4);
        _game.Click(new Vector2(300, 500));
        _game.RunUntil(() => _game.Find("ReadToMe").ActiveInTree, 10, "the menu");
        _game.Run(1.5);
        _game.Click("ReadToMe");
        ReadUntil(4);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Who_taps_back_while_the_first_voice_is_on_its_way_stays_in_the_book()
    {
        _game.Network.Delay("/content/books/3200/1.ogg", 3);
        _game.Click("ReadToMe");
        ReadUntil(3.2);
        _game.RunUntil(() => !_clock.TimelineInitialized(), 3, "the voice that the book waits for");
        _game.Click(new Vector2(300, 500));
        _game.Run(2);
        Assert.Null(_game.TryFind("ReadToMe"));
        ReadUntil(8);
    }

    /// <summary>The first tap opens the book. The second comes while it opens, or closes it as soon as it can be turned.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.2)]
    [InlineData(0.45)]
    [InlineData(0.55)]
    public void A_second_tap_on_the_cover_leaves_no_book_that_nothing_opens(double seconds)
    {
        _game.Click(_game.Find("BookCover"));
        _game.Run(seconds);
        _game.Click(new Vector2(300, 500));
        _game.Run(3);
        if (_game.TryFind("ReadToMe") is { ActiveInTree: true } play)
        {
            _game.Click(play);
        }

        ReadUntil(5);
        Assert.Equal(TimelineState.Play, _clock.CurrentState);
        Assert.Empty(_game.Errors);
    }

    private void ReadUntil(double time) => _game.RunUntil(() => _clock.GetTimeValue() >= time, 20, $"second {time} of the book");

    private void WindTo(double time)
    {
        var hud = _game.Find<ECSBookPlayerUIViewController>();
        _game.RunUntil(() => hud.JumpToTime(0, time, pingImageService: true), 5, "the voice that the book waits for");
        _game.Run(0.1);
    }

    private void AssertLies(string page, string place) => Assert.Equal(place, Objects.Containers[page].Parent?.Name);
}
