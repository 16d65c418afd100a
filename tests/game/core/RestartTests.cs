using App.AppFlowActions;
using App.Bootloader;
using App.SplashScreen;
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Core;

public sealed class RestartTests
{
    [Fact]
    public void Fifty_restarts_leave_nothing_behind()
    {
        using var game = new GameHarness();
        Restart(game, 5);
        var before = Holdings();
        var memory = GC.GetTotalMemory(forceFullCollection: true);

        Restart(game, 45);

        Assert.Equal(before, Holdings());
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, 1 << 20);
    }

    private static void Restart(GameHarness game, int times)
    {
        for (var i = 0; i < times; i++)
        {
            game.RunUntil(() => GlobalContext.Context.Find<ApiUrl>() is not null, 30, "the start");
            AppFlowActions.RestartApp();
            game.RunUntilScene(SplashScene.Name);
            game.RunUntilScene(BootScene.Name);
        }

        game.RunUntil(() => GlobalContext.Context.Find<ApiUrl>() is not null, 30, "the start");
    }

    private static string Holdings()
    {
        var kinds = Scene.FindAll<Component>(alsoInactive: true).GroupBy(static component => component.GetType().Name);
        return string.Join(
            '\n',
            kinds.Select(static kind => $"{kind.Key} {kind.Count()}").Order().Concat(Assets.Unreleased).Append($"{GlobalContext.Context.Count} services"));
    }
}
