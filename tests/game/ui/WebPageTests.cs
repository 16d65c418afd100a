using App.CoreServices.Webview;
using App.SplashScreen;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Ui;

public sealed class WebPageTests : IDisposable
{
    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void The_error_page_starts_the_game_again()
    {
        using var game = new GameHarness(_home);
        game.RunUntil(() => GlobalContext.Context.Find<Navigator>() is { Count: > 0 }, 30, "the first page");
        GlobalContext.Need<Navigator>().PushNamed("GenericError");
        game.RunUntil(() => game.Reads("Something went wrong"));
        game.Run(2);
        game.Click("Start again");
        game.RunUntilScene(SplashScene.Name);
    }

    [Fact]
    public void Links_of_a_page_lead_to_others_and_back()
    {
        using var game = new SampleStage();
        Loop.Forget(new WebviewService().LoadRoute(new WebViewFeatureRequest($"{_home.Service.Address}/parents", false), false, ""));
        game.RunUntil(() => game.Reads("Several children?"));
        game.Run(1);
        game.Click("Help");
        game.RunUntil(() => game.Reads("The game is silent"));
        game.Run(0.1);
        game.Click("Back");
        game.RunUntil(() => game.Reads("Several children?"));
    }

    [Fact]
    public void On_a_computer_without_a_browser_the_game_shows_the_page_itself()
    {
        var isClosed = false;
        using var game = new GameHarness(_home, change: static devices => devices with { OpenPage = static _ => Task.FromResult(false) });
        game.RunUntilScene("LearningPath_Ftue");
        game.Uncover();
        WebviewService.CreateSafeBrowsingInstance($"{_home.Service.Address}/parents", () => isClosed = true);
        game.RunUntil(() => game.Reads("Several children?"));
        game.Run(1);
        game.Click("Done");
        game.Run(1);
        Assert.True(isClosed);
        Assert.False(game.Reads("Several children?"));
    }
}
