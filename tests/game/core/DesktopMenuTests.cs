/*
 * Plays a whole game to the learning path, opens the menu with Escape and checks that a long hold
 * on Stop asks to quit, while short taps don't and a tap beside the menu closes it.
 */
using System.Numerics;
using Zerin.Engine;

namespace Kivo.Tests.Core;

public sealed class DesktopMenuTests
{
    [Fact]
    public void The_game_closes_for_a_hand_that_rests_on_the_button_and_for_no_child_that_hammers_on_it()
    {
        using var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");
        game.Key(Key.Escape);
        game.Run(seconds: 1);
        for (var tap = 0; tap < 30; tap++)
        {
            game.Click("Stop");
        }

        Assert.False(game.Game.IsQuitAsked);
        // Press has no Release after it, so the finger rests for the 1.1 seconds.
        game.Press("Stop");
        game.Run(seconds: 1.1);
        Assert.True(game.Game.IsQuitAsked);
    }

    [Fact]
    public void A_child_that_opened_the_menu_by_chance_plays_on_with_a_tap_anywhere()
    {
        using var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");
        game.Key(Key.Escape);
        game.Run(seconds: 1);
        game.Click(new Vector2(100, 900));
        game.Run(seconds: 1);
        Assert.Null(game.TryFind("Stop"));
    }
}
