using App.Loading;
using App.SplashScreen;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Ui;

public sealed class ErrorPageTests
{
    [Fact]
    public void The_error_page_leads_to_help_and_back_and_starts_the_game_again()
    {
        using var home = new TestHome();
        using var game = new GameHarness(home);
        game.RunUntil(() => GlobalContext.Context.Find<Navigator>() is { Count: > 0 }, 30, "the first page");
        GlobalContext.Context.GetBinding<Navigator>().Value.PushNamed("GenericError");
        game.RunUntil(() => game.Reads("Something went wrong"));
        game.RunUntil(() => !GlobalContext.Context.GetBinding<ILoadingScreen>().Value.IsFullLayoutUp());
        game.Run(2);

        game.Click("Help");
        game.RunUntil(() => game.Reads("The game is silent"));
        game.Click("Back");
        game.RunUntil(() => game.Reads("Something went wrong"));
        game.Click("Start again");
        game.RunUntilScene(SplashScene.Name);
    }
}
