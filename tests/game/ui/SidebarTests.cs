using App.Account.Hud;
using App.UI.Scripts;
using Zerin.Engine;

namespace Kivo.Tests.Ui;

public sealed class SidebarTests
{
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.25)]
    [InlineData(0.3)]
    public void A_double_click_opens_the_parents_drawer(double secondsBetween)
    {
        using var game = new SampleStage(HudSample.Build);
        var menu = GameDriver.PlaceOf(game.Find("Menu"));
        game.Click(menu);
        game.Run(secondsBetween);
        game.Click(menu);
        game.Run(1);
        Assert.True(IsOut(game));

        game.Click("Close");
        game.Run(1);
        Assert.False(IsOut(game));
    }

    [Fact]
    public void The_parents_drawer_stays_shut_while_the_path_plays_something()
    {
        using var game = new SampleStage(HudSample.Build);
        var ui = game.Find<GameplayUI>();
        ui.AllowInteraction = false;
        game.Click("Menu");
        game.Run(1);
        Assert.False(IsOut(game));

        game.Press("Menu");
        ui.AllowInteraction = true;
        game.Release();
        game.Run(1);
        Assert.False(IsOut(game));
    }

    private static bool IsOut(GameDriver game) => GameDriver.PlaceOf(game.Find("Drawer")).X < Screen.Width;
}
