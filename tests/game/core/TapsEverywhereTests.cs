/*
 * Taps 150 times at random on a whole game, restarts it halfway and checks that a playable screen
 * comes, without exceptions or unreleased assets. PlaceToTap chooses where, from what is in the
 * scene at that moment.
 */
using System.Numerics;
using App.AppFlowActions;
using App.Loading;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Core;

/// <summary>Small children don't wait until a screen is ready, and press whatever they see.</summary>
public sealed class TapsEverywhereTests
{
    private const int Taps = 150;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_is_tapped_and_whenever_the_game_goes_on(int seed)
    {
        // A fixed seed gives the same draws again, so a failure can be repeated. Odd seeds play in
        // the instant mode.
        var chance = new Random(seed);
        using var game = new GameHarness(isInstant: seed % 2 == 1);
        for (var i = 0; i < Taps; i++)
        {
            game.Click(PlaceToTap(chance));
            game.Run(seconds: chance.NextDouble());
            if (i == Taps / 2)
            {
                AppFlowActions.RestartApp();
            }
        }

        game.RunUntil(static () => GlobalContext.Context.Find<ILoadingScreen>()?.IsFullLayoutUp() == false, 60, "a screen to play on");
        Assert.DoesNotContain(game.Errors, static error => error.Kind == LogKind.Exception);
        Assert.Empty(game.Quit().UnreleasedAssets);
    }

    private static Vector2 PlaceToTap(Random chance)
    {
        var things = Scene.FindAll<Button>().Cast<Component>().Concat(Scene.FindAll<Collider>()).ToArray();
        // About one tap in four goes anywhere on the screen, as do all while there is nothing to
        // press.
        return things.Length == 0 || chance.Next(4) == 0
            ? Screen.Size * new Vector2(chance.NextSingle(), chance.NextSingle())
            : GameDriver.PlaceOf(things[chance.Next(things.Length)].Node);
    }
}
