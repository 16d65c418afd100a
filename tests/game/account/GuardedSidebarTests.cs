using App.CoreServices.Identity;
using Kivo.Tests.LearningPath;
using Zerin.Engine;

namespace Kivo.Tests.Account;

public sealed class GuardedSidebarTests
{
    [Fact]
    public void The_parents_page_and_the_logout_are_for_grown_ups_only()
    {
        using var home = new TestHome();
        using var game = new PathVisit(home);
        game.Click("Menu");
        game.Run(0.5);
        foreach (var entry in new[] { "Log out", "Parents" })
        {
            Try(game, entry, isRight: false);
        }

        Assert.Empty(game.OpenedPages);
        Assert.NotEmpty(new IdentityModel().Token);

        Try(game, "Parents", isRight: true);
        Assert.StartsWith($"{home.Service.Address}/parents", Assert.Single(game.OpenedPages), StringComparison.Ordinal);
        Try(game, "Log out", isRight: true);
        game.RunUntil(static () => new IdentityModel().Token.Length == 0, what: "the logout");
    }

    private static void Try(GameDriver game, string entry, bool isRight)
    {
        game.Click(entry);
        game.AnswerGate(isRight);
    }
}
