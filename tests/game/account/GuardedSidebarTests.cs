using App.CoreServices.Identity;
using App.OptionsMenu.Scripts;
using App.UI.Scripts;
using Kivo.Tests.LearningPath;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Account;

public sealed class GuardedSidebarTests
{
    [Fact]
    public void The_parents_page_and_the_options_are_for_grown_ups_only()
    {
        using var home = new TestHome();
        using var game = new PathVisit(home);
        game.Click("Menu");
        game.Run(0.5);
        foreach (var entry in new[] { "Parents", "Options" })
        {
            Try(game, entry, isRight: false);
        }

        Assert.Empty(game.OpenedPages);
        Assert.Empty(Scene.FindAll<OptionsMenuController>());
        Assert.NotEmpty(new IdentityModel().Token);

        Try(game, "Parents", isRight: true);
        game.RunUntil(() => game.OpenedPages.Any(), what: "the parents' page");
        Assert.StartsWith($"{home.Service.Address}/parents", Assert.Single(game.OpenedPages), StringComparison.Ordinal);
        Try(game, "Options", isRight: true);
        game.RunUntil(static () => Scene.FindAll<OptionsMenuController>().Any(), what: "the options");
        game.Run(0.5);
        game.Click(game.Find<OptionsMenuController>().Background.CloseButton!); // It has one.

        // This computer signs itself in: it would lead back to the same child.
        Assert.Null(game.TryFind("Log out"));
        GlobalContext.Need<Navigator>().PushNamed("TicketTownMap");
        game.RunUntilScene("TicketTownMap");
        game.Uncover();
        game.Find<ChildSelect>().ShowChildSelect();
        game.RunUntil(() => game.Sounds.Any(static sound => sound.Clip == "voice_who_is_playing"), 2, "the question for those who can't read");
        game.Run(0.5);
        Assert.NotNull(game.TryFind("Family"));
        Assert.Null(game.TryFind("Log out"));
    }

    private static void Try(GameDriver game, string entry, bool isRight)
    {
        game.Click(entry);
        game.AnswerGate(isRight);
    }
}
