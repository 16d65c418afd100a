using System.Numerics;
using App.LearningPath.Path.Nodes;
using App.LearningPath.Scripts;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.LearningPath.Scripts.UI;
using App.Loading;
using App.OnboardingVideoPlayer.Scripts;
using App.UI.Kit;
using App.UI.Loading;
using App.UI.Scripts;
using Kivo.Server;
using Kivo.Tests.Account;
using Kivo.Tests.Play;
using Kivo.Tests.Puzzles;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

namespace Kivo.Tests.LearningPath;

public sealed class LearningPathTests : IDisposable
{
    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void A_path_that_is_on_its_way_covers_no_page_that_was_opened_meanwhile()
    {
        const string Elsewhere = "Elsewhere";
        using var game = new GameHarness(_home);
        Scene.Register(Elsewhere, static () => []);
        game.RunUntilScene("LearningPath_Japan");
        var navigator = GlobalContext.Need<Navigator>();
        for (var steps = 0; ; steps++)
        {
            navigator.PushNamed(UnitBridge.Route);
            game.Step(steps);
            if (steps > 1 && Scene.Active.Name == "LearningPath_Japan")
            {
                break;
            }

            navigator.Push(new SceneNavigationItem(Elsewhere));
            game.Run(seconds: 0.2);
            Assert.Equal(Elsewhere, Scene.Active.Name);
        }
    }

    [Fact]
    public void The_path_opens_though_nobody_knows_what_is_left_of_past_lessons()
    {
        using var game = new GameHarness(_home);
        game.Network.Refuse("GetIncompletePastLessons");
        game.RunUntilScene("LearningPath_Japan");
        game.Uncover();
        Assert.Equal(2, game.Network.Sent.Count(static request => request.Url.Contains("GetIncompletePastLessons", StringComparison.Ordinal)));
        Assert.False(game.Reads("Restart"));
    }

    [Fact]
    public void Stars_that_were_known_stay_when_nobody_tells_them_anew()
    {
        using (var path = new PathVisit(_home))
        {
            path.PlayActivity();
        }

        using var game = new GameHarness(_home);
        game.RunUntilScene("LearningPath_Japan");
        game.Network.Refuse("Lesson/GetProgress/");
        game.RunUntil(static () => Scene.FindAll<StarDrawing>().Count(static star => star.IsOn && star.Node.GetAbove<PlaceLook>() is not null) == 3, 60, "the stars");
    }

    [Fact]
    public void A_child_plays_a_unit_and_finds_everything_again_after_each_restart()
    {
        int tickets;
        using (var path = new PathVisit(_home))
        {
            Assert.Equal("LearningPath_Japan", path.World);
            path.PlayActivity();
            tickets = path.Tickets;
        }

        using (var path = new PathVisit(_home))
        {
            Assert.Equal(tickets, path.Tickets);
            path.PlayActivity();
            Assert.NotNull(path.WaitingChest);
            tickets = path.Tickets;
        }

        using (var path = new PathVisit(_home))
        {
            path.OpenChest();
            path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_word_cow"), 5, "the first word of the lesson");
            path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_word_horse"), 2, "the second word");
            path.Focus(false); // While the tickets fly.
            path.Focus(true);
            path.RunUntil(() => path.OpenPortal is not null, 20, "the portal");
            Assert.Equal((tickets + 3, tickets + 3), (path.Tickets, path.Find<LearningPathGame>().ShownTickets));
        }

        using (var path = new PathVisit(_home))
        {
            path.Run(seconds: 3);
            path.Click(path.OpenPortal!.Node); // Arriving means that it is there.
            path.RunUntilScene("LearningPath_France", 30);
            Assert.Equal(tickets + 3, path.Tickets);
        }

        using (var path = new PathVisit(_home))
        {
            Assert.Equal("LearningPath_France", path.World);
            path.PlayActivity();
            path.RunUntil(() => path.WaitingChest is not null, 20, "the last chest");
            Assert.InRange(path.WaitingChest!.Node.Position.X - path.Find<Tovabel>().Node.Position.X, 0, 5); // Waited for above.
            path.OpenChest();
            path.RunUntil(static () => Scene.FindAll<ChestItem>().Any(static ticket => ticket.Node.Active), 10, "its tickets");
            path.Run(seconds: 1);
            Assert.All(Scene.FindAll<ChestItem>(), static ticket => Assert.InRange(ticket.Node.Position.X, Camera.Main.View.Left + 1, Camera.Main.View.Right - 1));
            path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_new_world_soon"), 10, "the news that more worlds will come");
            path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_news_book"), 15, "the way to all games that can be played again");
        }
    }

    [Fact]
    public void Kivo_says_hello_the_next_day_but_not_to_whom_his_film_has_just_said_it()
    {
        using (var path = new PathVisit(_home))
        {
            path.Run(seconds: 0.5);
            Assert.False(SaysHello(path));
            path.PlayActivity();
        }

        using var tomorrow = new GameHarness(_home);
        tomorrow.RunUntil(() => SaysHello(tomorrow), 60, "his hello");

        static bool SaysHello(GameHarness path) => path.Sounds.Any(static sound => sound.Clip == "voice_hello");
    }

    [Fact]
    public void A_sister_taps_the_face_on_the_path_and_plays_as_herself()
    {
        using var path = new PathVisit(_home);
        var brother = path.LetBrotherPlay();
        Siblings.LetPlay(brother);
        path.Click("Child");
        path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_who_is_playing"), 2, "the question for those who can't read");
        path.Run(seconds: 0.5);
        path.Click(Scene.FindAll<Child>().Last().Node);
        path.RunUntilScene("LearningPath_Ftue"); // Her own first film.
        Assert.NotEqual(brother, FamilyVisit.Profiles.ActiveProfileUuid);
    }

    [Fact]
    public void A_sister_who_is_not_among_them_yet_finds_the_way_in_with_a_grown_up()
    {
        using var path = new PathVisit(_home);
        path.Click("Child");
        path.Run(seconds: 0.5);
        Assert.True(path.Reads("Who is playing?"));
        path.Click("New child");
        path.AnswerGate(isRight: false);
        path.Click("New child");
        path.AnswerGate(isRight: true);
        path.RunUntil(() => path.TryFind("Letters") is not null, 30, "the questions about her");
    }

    [Fact]
    public void A_child_that_comes_back_from_an_activity_sees_its_companion_walk()
    {
        using var path = new PathVisit(_home);
        path.Run(seconds: 0.5);
        path.TapBubble();
        path.RunUntilScene("PuzzleGame");
        path.ClickWhenReady("Back");
        path.RunUntil(static () => Scene.FindAll<LearningPathGame>().Any(), 20, "the path");
        path.RunUntil(static () => Scene.FindAll<FullLoader>().All(static cover => cover.Layout.Alpha == 0), 20, "the end of the loading screen");
        Assert.InRange(path.FirstPlace.Position.X - path.Find<Tovabel>().Node.Position.X, 2, 4);
    }

    [Fact]
    public void What_stands_beside_the_way_says_its_name_when_it_is_tapped()
    {
        using var path = new PathVisit(_home);
        path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_tap_to_play"), 10, "the invitation, which would talk over it,");
        path.Click("japanese-castle");
        path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_word_castle"), 2, "the name of the castle");
    }

    [Theory]
    [InlineData("a locked place", 5)]
    [InlineData("the sky", 5)]
    [InlineData("nothing", 16)]
    public void A_child_that_lost_its_companion_from_sight_finds_it_again_by_a_tap_or_after_a_rest(string taps, double seconds)
    {
        using var path = new PathVisit(_home);
        var start = Camera.Main.Node.Position.X;
        path.Drag(new Vector2(1800, 300), new Vector2(1300, 300));
        path.Run(seconds: 1);
        Assert.InRange(Camera.Main.Node.Position.X, start + 2, float.MaxValue);
        if (taps == "a locked place")
        {
            path.Click(Scene.FindAll<PlaceLook>().Single(static place => !place.Activity.IsCurrent).Node);
        }
        else if (taps == "the sky")
        {
            path.Click(new Vector2(700, 150));
        }

        path.Run(seconds);
        Assert.Equal(start, Camera.Main.Node.Position.X, tolerance: 1);
    }

    [Fact]
    public void A_companion_that_was_led_to_a_locked_place_comes_back_by_itself()
    {
        using var path = new PathVisit(_home);
        path.Key(Key.Right, seconds: 3);
        Assert.InRange(DistanceFromPlace(), 2, float.MaxValue);

        path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_lets_go"), 14, "the companion to say so");
        path.RunUntil(() => path.Bubble.ThumbnailContainer.Active, 10, "the bubble");
        Assert.InRange(DistanceFromPlace(), -0.2f, 0.2f);

        float DistanceFromPlace() => path.Find<Tovabel>().Node.Position.X - path.FirstPlace.Position.X;
    }

    [Fact]
    public void Nobody_is_called_onto_the_path_while_the_film_of_its_world_is_on()
    {
        using var game = new GameHarness(_home);
        game.Network.Answer("arrival-japan", """{ "seconds": 15, "actors": [] }""");
        game.RunUntil(static () => Scene.FindAll<OnboardingVideo>().Any(), 30, "the film");
        game.RunUntil(static () => Scene.FindAll<LearningPathGame>().Any(static path => path.IntroComplete.HasFired), 30, "the path");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void While_a_chest_waits_it_answers_for_the_places_around_it()
    {
        using var path = AtTheChest();
        path.Run(seconds: 5);
        Assert.DoesNotContain(path.Sounds, static sound => sound.Clip == "voice_open_chest");

        path.Click(path.FirstPlace);
        path.RunUntil(() => path.Sounds.Any(static sound => sound.Clip == "voice_open_chest"), 1, "the chest's call");
    }

    [Fact]
    public void The_path_stays_with_the_finger_when_the_character_arrives_meanwhile()
    {
        using var path = new PathVisit(_home);
        path.Key(Key.Right, seconds: 0.4);
        path.Click(path.FirstPlace);
        path.Press(new Vector2(1800, 300));
        path.Move(new Vector2(1700, 300));
        path.RunUntil(() => path.Bubble.ThumbnailContainer.Active, 5, "the bubble");
        var start = Camera.Main.Node.Position.X;
        for (var x = 1700; x > 1200; x -= 25)
        {
            path.Move(new Vector2(x, 300));
        }

        path.Run(seconds: 0.5);
        Assert.InRange(Camera.Main.Node.Position.X, start + 2, float.MaxValue);
    }

    [Fact]
    public void A_child_that_rests_or_taps_its_companion_hears_what_to_do()
    {
        const string Task = "voice_tap_to_play";
        using var game = new PathVisit(_home);
        Assert.False(IsSaid());
        game.RunUntil(IsSaid, 13, "the task after a rest");
        game.Run(seconds: 2);
        Assert.False(IsSaid());

        game.Click(GameDriver.PlaceOf(game.Find("Touch")) + new Vector2(0, 100));
        game.Run(seconds: 0.2);

        Assert.True(IsSaid());

        bool IsSaid() => game.Sounds.Any(static sound => sound.Clip == Task);
    }

    [Fact]
    public void Nothing_of_the_path_is_said_while_the_drawer_of_the_parents_is_open()
    {
        using var path = new PathVisit(_home);
        path.Click("Menu");
        for (var i = 0; i < 30; i++)
        {
            path.Run(seconds: 1);
            Assert.DoesNotContain(path.Sounds, static sound => sound.Clip == "voice_tap_to_play");
        }
    }

    [Fact]
    public void A_chest_that_the_server_refuses_closes_and_can_be_opened_again()
    {
        using var path = AtTheChest();
        var tickets = path.Tickets;
        _home.Service.Troubles.Add(new Trouble { At = "Lesson/EarnPrize/", RefusalCode = 117408, Times = 1 });
        path.OpenChest();
        path.RunUntil(() => path.WaitingChest is null, 5, "the chest to open");
        path.RunUntil(() => path.WaitingChest is not null, 10, "the chest to close again");
        Assert.Equal((tickets, 0), (path.Tickets, Seen.Now().Chests));
        Assert.True(path.Find<LearningPathGame>().IsInputAllowed);
    }

    [Fact]
    public void Nobody_walks_away_from_the_prizes_and_the_portal_comes_after_them()
    {
        using var path = AtTheChest();
        var chest = path.WaitingChest!.Node.Position.X;
        path.OpenChest();
        path.RunUntil(() => !path.Find<LearningPathGame>().IsInputAllowed, 5, "the prizes");
        path.Hold(Key.Right);
        path.Run(seconds: 4);
        Assert.Equal(chest, path.Find<Tovabel>().Node.Position.X, 0.5f);
        path.RunUntil(() => path.OpenPortal is not null, 20, "the portal");
        path.Run(seconds: 3);
        path.LetGo(Key.Right);
        AssertNoEnd(path);
    }

    [Fact]
    public void Who_opens_the_last_chest_first_is_led_to_the_other_one_and_then_to_the_portal()
    {
        using var lessons = new OwnLessons([[[1], [2]], [[1]]], hasChests: true);
        using var home = new TestHome(options => options with { ContentFolder = lessons.Folder });
        using (var path = new PathVisit(home))
        {
            path.Finish("1.2", 2);
            path.Finish("1.1", 1);
        }

        using (var path = new PathVisit(home))
        {
            path.RunUntil(() => Chests().Count == 2, 10, "both chests");
            var other = Chests()[0].Node.Position.X;
            path.Run(seconds: 3);
            path.Drag(new Vector2(1800, 300), new Vector2(1300, 300));
            path.Run(seconds: 1);
            var last = Chests()[1];
            path.Click(last.Node);
            path.RunUntil(() => Chests().Count == 1, 5, "the chest to open");
            path.RunUntil(static () => Scene.FindAll<ChestItem>().Any(static ticket => ticket.Node.Active), 10, "its tickets");
            path.Run(seconds: 1);
            Assert.True(last.Node.Position.X - path.Find<Tovabel>().Node.Position.X > 2); // The companion is still on its way.
            Assert.All(Scene.FindAll<ChestItem>(), ticket => Assert.Equal(last.Node.Position.X, ticket.Node.Position.X, 5f));
            Assert.All(Scene.FindAll<ChestItem>(), static ticket => Assert.InRange(ticket.Node.Position.X, Camera.Main.View.Left + 1, Camera.Main.View.Right - 1));
            path.RunUntil(() => !path.Find<LearningPathGame>().IsInputAllowed, 5, "the prizes");
            path.RunUntil(() => path.Find<LearningPathGame>().IsInputAllowed, 20, "the end of the prizes");
            path.RunUntil(() => MathF.Abs(path.Find<Tovabel>().Node.Position.X - other) < 0.2f, 20, "the companion at the other chest");
            path.RunUntil(() => path.Reads("Lesson 1.1"), 2, "the name of its lesson");
            Assert.Null(path.OpenPortal);

            path.OpenChest();
            path.RunUntil(() => path.OpenPortal is not null, 20, "the portal");
            AssertNoEnd(path);
        }

        static List<Chest> Chests() => [.. Scene.FindAll<Chest>().Where(static chest => chest.TapMe.Enabled).OrderBy(static chest => chest.Node.Position.X)];
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whoever_holds_arrow_keys_all_the_time_still_plays_each_game_in_its_turn(int seed)
    {
        var random = new Random(seed);
        using var lessons = new OwnLessons([[[1], [2, 1]], [[1]]], hasChests: true);
        using var home = new TestHome(options => options with { ContentFolder = lessons.Folder });
        using var path = new PathVisit(home);
        var (played, key) = (0, Key.Right);
        for (var deeds = 0; !IsOver(); deeds++)
        {
            Assert.InRange(deeds, 0, 40);
            path.RunUntil(() => IsOver() || path.IsOnPath, 30, "the path");
            Walk();
            path.RunUntil(() => IsOver() || path.WaitingChest is not null || path.OpenPortal is not null || path.Bubble.ThumbnailContainer.Active, 40, "something to tap");
            if ((path.WaitingChest?.Node ?? path.OpenPortal?.Node) is { } treasure)
            {
                path.RunUntil(() => GameDriver.PlaceOf(treasure).X is > 0 and < 1900, 30, "the companion to bring the child back");
                path.Click(treasure);
                path.Run(seconds: 5);
                Walk();
            }
            else if (!IsOver())
            {
                path.TapBubble();
                Walk();
                path.RunUntilScene("PuzzleGame");
                path.Hold(key);
                PuzzleChild.PlayToTheEnd(path);
                path.RunUntil(() => path.IsOnPath, 30, "the path");
                path.LetGo(key);
                played++;
            }

            var done = Scene.FindAll<ActivityComponent>().OrderBy(static place => place.Node.Id).Select(static place => place.IsComplete).ToList();
            Assert.Equal(path.World == "LearningPath_France" ? played - 3 : played, done.Count(static isDone => isDone));
            Assert.DoesNotContain(true, done.SkipWhile(static isDone => isDone));
        }

        Assert.Equal(4, played);

        bool IsOver() => path.Network.Sent.Any(static sent => sent.Url.Contains("the_end", StringComparison.Ordinal));

        void Walk()
        {
            key = random.Next(3) == 0 ? Key.Left : Key.Right;
            path.Key(key, seconds: random.NextDouble() * 6);
        }
    }

    [Fact]
    public void The_path_names_the_lesson_in_which_the_companion_is()
    {
        using var lessons = new OwnLessons([[[1], [2]]], hasChests: true);
        using var home = new TestHome(options => options with { ContentFolder = lessons.Folder });
        using var path = new PathVisit(home);
        path.TapBubble();
        path.RunUntilScene("PuzzleGame");
        PuzzleChild.PlayToTheEnd(path);
        var jumped = false;
        path.RunUntil(() => (jumped |= path.Reads("Lesson 1.2")) || path.WaitingChest is not null, 40, "the chest");
        Assert.False(jumped);

        path.OpenChest();
        path.RunUntil(() => path.Reads("Lesson 1.2"), 20, "the next lesson");
    }

    [Fact]
    public void A_chest_whose_answer_gets_lost_pays_once()
    {
        using var path = AtTheChest();
        var tickets = path.Tickets;
        _home.Service.Troubles.Add(new Trouble { At = "Lesson/EarnPrize/", LosesReply = true, Times = 1 });
        path.OpenChest();
        path.RunUntil(() => path.OpenPortal is not null, 60, "the portal");
        Assert.Equal(tickets + 3, path.Tickets);
    }

    [Fact]
    public void A_slow_answer_keeps_the_child_at_the_chest_and_then_lets_it_go()
    {
        using var path = AtTheChest();
        _home.Service.Troubles.Add(new Trouble { At = "Lesson/EarnPrize/", Delay = TimeSpan.FromSeconds(1) });
        path.OpenChest();
        path.RunUntil(() => !path.Find<LearningPathGame>().IsInputAllowed, 5, "the chest to open");
        path.RunUntil(() => path.OpenPortal is not null, 60, "the portal");
        Assert.True(path.Find<LearningPathGame>().IsInputAllowed);
    }

    [Fact]
    public void Who_begins_beside_the_portal_is_invited_when_the_path_is_there()
    {
        using (var path = AtTheChest())
        {
            path.OpenChest();
            path.RunUntil(() => path.OpenPortal is not null, 20, "the portal");
        }

        using var tomorrow = new GameHarness(_home);
        tomorrow.RunUntil(
            () =>
            {
                var isInvited = tomorrow.Sounds.Any(static sound => sound.Clip == "voice_step_into_portal");
                Assert.False(isInvited && GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp(), "Nobody sees a portal yet.");
                return isInvited;
            },
            40,
            "the invitation");
    }

    [Fact]
    public void Impatient_taps_on_the_portal_end_the_unit_once()
    {
        using var path = AtTheChest();
        path.OpenChest();
        path.RunUntil(() => path.OpenPortal is not null, 20, "the portal");
        path.Run(seconds: 3);
        for (var tap = 0; tap < 3; tap++)
        {
            path.Click(path.OpenPortal!.Node); // It stays open until the child has left.
        }

        path.RunUntilScene("LearningPath_France", 30);
        Assert.Single(path.Network.Sent, static sent => sent.Url.Contains("Path/CompleteUnit/", StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_goes_back_to_a_game_instead_of_into_the_portal_is_not_carried_off()
    {
        using var path = AtTheChest();
        path.OpenChest();
        path.RunUntil(() => path.OpenPortal is not null, 20, "the portal");
        path.Run(seconds: 3);
        path.Key(Key.Left, seconds: 1);
        path.Click(path.OpenPortal!.Node); // It stays open until the child has left.
        path.Click(path.FirstPlace);
        path.RunUntil(() => path.Bubble.ThumbnailContainer.Active, 10, "the game");
        path.Run(seconds: 25);
        Assert.Equal("LearningPath_Japan", path.World);
        path.Click(path.OpenPortal!.Node);
        path.RunUntilScene("LearningPath_France", 30);
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(1.5)]
    [InlineData(2.5)]
    [InlineData(2.9)]
    public void A_drawer_that_was_open_before_the_jump_still_leads_to_the_other_children(double secondsOfTheJump)
    {
        using var path = AtTheChest();
        path.OpenChest();
        path.RunUntil(() => path.OpenPortal is not null, 20, "the portal");
        path.Run(seconds: 3);
        path.Key(Key.Left, seconds: 1); // The way back is long enough to open the drawer.
        path.Click(path.OpenPortal!.Node); // It stays open until the child has left.
        path.Click("Menu");
        path.RunUntil(() => path.Find<Tovabel>().IsJumping, 20, "the jump");
        path.Run(secondsOfTheJump);
        path.Click("Switch child");
        path.RunUntilScene("StudentSelector");
        path.Uncover();
        path.Run(seconds: 4);
        Assert.Equal("StudentSelector", path.World);
        path.ClickWhenReady("Confirm");
        path.RunUntilScene("LearningPath_France", 30);
    }

    [Fact]
    public void Arrow_keys_walk_as_long_as_they_are_held_and_a_tap_turns_the_character_back()
    {
        using var path = new PathVisit(_home);
        var first = path.Bubble.Node.Position.X;
        var character = path.Find<Tovabel>().Node;

        path.Key(Key.Right, seconds: 0.4);
        var between = character.Position.X;
        Assert.InRange(between, first + 0.5f, first + 1.6f);
        Assert.False(path.Bubble.ThumbnailContainer.Active);
        path.Run(seconds: 1);
        Assert.Equal(between, character.Position.X);

        path.Click(path.FirstPlace);
        path.RunUntil(() => path.Bubble.ThumbnailContainer.Active, 5, "the bubble");
        Assert.Equal(first, character.Position.X, 0.2f);
    }

    private static void AssertNoEnd(PathVisit path) =>
        Assert.DoesNotContain(path.Network.Sent, static sent => sent.Url.Contains("the_end", StringComparison.Ordinal));

    private PathVisit AtTheChest()
    {
        var path = new PathVisit(_home);
        path.PlayActivity();
        path.PlayActivity();
        return path;
    }
}
