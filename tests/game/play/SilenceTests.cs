using System.Numerics;
using App.Activities;
using App.Activities.Frame;
using App.LearningPath.Scripts;
using App.Loading;
using App.UI.Audio;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Play;

public sealed class SilenceTests
{
    private static readonly Vector2 BesideEverything = new(20, 20);

    /// <summary>Once when the screen opens, and once more after a while.</summary>
    [Theory]
    [InlineData(UnitBridge.Route, "voice_tap_to_play")]
    [InlineData("AdventureBook", "voice_your_book")]
    [InlineData("StudentSelector", "voice_who_is_playing")]
    [InlineData("ZivOzaz", "zivozaz_host_audio_choose_a_pet_to_have")]
    [InlineData("Hamster", "voice_hamster_hello")]
    public void Whoever_rests_on_a_screen_is_told_again_what_can_be_done_there(string route, string line)
    {
        using var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");
        game.Uncover();
        Loop.Forget(GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT));
        GlobalContext.Need<Navigator>().PushNamed(route);
        for (var time = 0; time < 2; time++)
        {
            game.RunUntil(() => IsHeard(game, line), 30, line);
            game.RunUntil(() => !IsHeard(game, line), 10, "the end of the line");
        }
    }

    [Fact]
    public void A_child_that_stopped_the_game_by_chance_hears_how_to_go_on()
    {
        using var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");
        game.Uncover();
        game.Key(Key.Escape);
        game.RunUntil(() => IsHeard(game, "voice_tap_green"), 30, "the green button");
    }

    /// <summary>Whatever there is to do just then: nobody has to hear the same word for as long as the computer is on.</summary>
    [Theory]
    [MemberData(nameof(LeavingTests.Activities), MemberType = typeof(LeavingTests))]
    public void Whoever_has_gone_away_from_a_game_is_called_for_a_while_and_then_no_more_until_somebody_taps_anywhere(int id)
    {
        using var game = new GameHarness();
        game.OpenActivity(id);
        var (activity, child, heard) = (game.Find<Activity>(), new SkilledChild(game), Time.Now);
        for (var deed = 0; deed < 6 && activity.IsAlive; deed++)
        {
            game.RunUntil(
                () =>
                {
                    heard = Narrator.IsSpeaking || Scene.FindAll<VideoPlayer>().Any(static film => film.IsPlaying) ? Time.Now : heard;
                    return Time.Now - heard > 30;
                },
                120,
                "silence");
            game.RunUntil(
                () =>
                {
                    game.Click(BesideEverything);
                    game.Run(seconds: 1);
                    return Narrator.IsSpeaking || Scene.FindAll<VideoPlayer>().Any(static film => film.IsPlaying);
                },
                30,
                "the task again, for somebody who is there and taps beside it,");
            game.RunUntil(() => !activity.IsAlive || child.DoSomething(), 20, SkilledChild.Deed);
            heard = Time.Now;
        }
    }

    /// <summary>The green button is pressed while the task is said, or just before it would be said again.</summary>
    [Theory]
    [InlineData(3100, "Finish", "voice_hello", 0)]
    [InlineData(3100, "Finish", "voice_hello", 9)]
    [InlineData(3100, "Finish", "voice_hello", 39)]
    [InlineData(3400, "Submit", TaskVoice.TapGreen, 9)]
    public void Nobody_says_into_the_praise_what_there_was_to_do(int id, string green, string task, double rest)
    {
        using var game = new GameHarness();
        game.OpenActivity(id);
        game.Uncover();
        var child = new SkilledChild(game);
        game.RunUntil(() => child.FindButton(green) is not null || !child.DoSomething(), 60, "a painted picture");
        game.RunUntil(() => IsHeard(game, task), 60, "the task");
        if (rest > 0)
        {
            game.RunUntil(() => !IsHeard(game, task), 10, "the end of the line");
            game.Run(rest);
        }

        game.Click(green);
        game.RunUntil(
            () =>
            {
                Assert.False(IsHeard(game, task));
                return child.FindButton("Done") is not null;
            },
            30,
            "the stars");
    }

    [Fact]
    public void Whoever_taps_beside_the_houses_of_the_town_hears_what_they_are()
    {
        using var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");
        game.Uncover();
        GlobalContext.Need<Navigator>().PushNamed("TicketTownMap");
        game.RunUntilScene("TicketTownMap");
        game.Uncover();
        game.RunUntil(
            () =>
            {
                game.Click(BesideEverything);
                game.Run(seconds: 1);
                return game.Sounds.Any(static sound => sound.Clip.StartsWith("ticket_town_", StringComparison.Ordinal));
            },
            30,
            "the name of a house");
    }

    private static bool IsHeard(GameHarness game, string line) => game.Sounds.Any(sound => sound.Clip == line);
}
