/*
 * Restarts whole games at awkward moments and checks that nothing of the old one lives on: no
 * nodes, assets or services, no second start, no old session and no page opened late.
 * RestartInNextStep restarts from inside the game's loop, RunToPath waits until the learning path
 * can be seen, and Holdings and AliveOf measure what is left. The order matters, since a baseline
 * or a token has to be taken before the restart that it is compared with.
 */
using App.Account;
using App.AppFlowActions;
using App.CoreServices.Identity;
using App.Loading;
using App.SplashScreen;
using App.UI.Audio;
using Kivo.Analytics;
using Kivo.Tests.LearningPath;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Core;

public sealed class RestartTests
{
    [Fact]
    public void Fifty_restarts_leave_nothing_behind()
    {
        using var game = new GameHarness();
        RunToPath(game);
        Rest(game);
        // Both counts are taken after Rest, so that passing sounds and movements don't make them
        // differ.
        var first = Holdings();
        var earlier = new List<WeakReference>();
        // Each round adds weak references, which don't themselves keep the old objects alive.
        for (var i = 0; i < 50; i++)
        {
            Restart(game, earlier);
        }

        Rest(game);
        Assert.Equal(first, Holdings());

        // In a window, the present scene would have been drawn over what the last restart left.
        Snapshot.Take().Dispose();

        // A thread that has just answered may hold on for a moment; what a restart leaves behind stays for ever.
        for (var tries = 0; tries < 5 && AliveOf(earlier).Length > 0; tries++)
        {
            game.Run(seconds: 1);
            // The second collection frees what the finalizers have let go after the first.
            GC.Collect();
            GC.WaitForPendingFinalizers();
            GC.Collect();
        }

        Assert.Empty(AliveOf(earlier));
    }

    /// <summary>The companion has said its first words.</summary>
    private static void Rest(GameHarness game)
    {
        game.Run(seconds: 10);
        game.RunUntil(static () => !Narrator.IsSpeaking);
        game.RunUntilStill();
    }

    [Fact]
    public void A_restart_in_the_middle_of_a_start_leaves_one_game()
    {
        using var game = new GameHarness();
        // Holds the start at one of its own requests, so the restart falls into the middle of it.
        game.Network.Delay("account/v1.0/rpc/Resource/Enumerate", 2);
        game.RunUntil(() => game.Network.Sent.Any(static request => request.Url.Contains("account/v1.0/rpc/Resource", StringComparison.Ordinal)));

        Loop.Forget(RestartInNextStep());
        game.Network.Heal();
        game.RunUntil(() => GlobalContext.Context.Find<Navigator>() is { Count: > 0 }, 30, "the first page");
        game.Run(4);

        Assert.Equal(1, GlobalContext.Need<Navigator>().Count);
        // The broken start and the new one together may create one account only.
        Assert.Single(game.Network.Sent, static request => request.Url.Contains("CreateFreemium", StringComparison.Ordinal));
        Assert.DoesNotContain(game.Errors, static error => error.Kind == LogKind.Exception);
    }

    [Fact]
    public void A_logout_that_a_restart_overtakes_counts_and_leaves_the_next_game_alone()
    {
        using var game = new GameHarness();
        RunToPath(game);
        var session = GlobalContext.Need<IdentityModel>().Token;
        // The logout is still waiting for its answer when the restart comes a second later.
        game.Network.Delay("Account/Logout", 4);
        Loop.Forget(AppFlowActions.Logout(restart: true));
        game.Run(seconds: 1);

        Loop.Forget(RestartInNextStep());
        game.RunUntilScene(SplashScene.Name);
        var run = Application.RunToken;
        RunToPath(game);
        // Time for the late answer to arrive, which must neither end this run nor take its
        // session.
        game.Run(seconds: 6);

        Assert.False(run.IsCancellationRequested);
        // The new game needs a token that is neither empty nor the one logged out.
        Assert.DoesNotContain(GlobalContext.Need<IdentityModel>().Token, new[] { "", session });
    }

    /// <summary>A login link or "Try again" may come while a film is on its way, or the clouds of the town close.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_was_sent_away_does_not_come_back_in_the_next_game(bool isFilm)
    {
        using var home = new TestHome();
        using var game = new PathVisit(home);
        // The film stays under way long past the restart.
        game.Network.Delay("/films/", 60);
        if (isFilm)
        {
            game.OpenActivity(3000);
            game.Run(seconds: 2);
        }
        else
        {
            // Five seconds of silence at 16000 samples a second, so the host isn't done when the
            // restart comes three seconds after the click.
            Assets.Register("ticket_town_puzzle_house_host", AudioClip.FromSamples("host", new float[5 * 16000], 16000));
            game.Click("Ticket town");
            game.RunUntilScene("TicketTownMap");
            game.Uncover();
            game.Run(seconds: 2);
            game.Click("Puzzles");
            game.Run(seconds: 3);
        }

        Loop.Forget(RestartInNextStep());
        RunToPath(game);
        game.Run(seconds: 10);

        Assert.Equal("LearningPath_Japan", Scene.Active.Name);
        Assert.DoesNotContain(game.Errors, static error => error.Kind == LogKind.Exception);
    }

    // Players restart within a step of the game.
    private static async Task RestartInNextStep()
    {
        await Loop.NextFrame();
        AppFlowActions.RestartApp();
    }

    private static void Restart(GameHarness game, List<WeakReference> earlier)
    {
        // Noted before the restart, while the old game still holds them.
        earlier.AddRange(Scene.Roots.Select(static root => new WeakReference(root)));
        earlier.Add(new(GlobalContext.Need<Navigator>()));
        earlier.Add(new(GlobalContext.Need<AccountModel>()));
        earlier.Add(new(GlobalContext.Need<ILoadingScreen>()));
        earlier.Add(new(GlobalContext.Need<AnalyticService>()));
        Loop.Forget(RestartInNextStep());
        game.RunUntilScene(SplashScene.Name);
        RunToPath(game);
    }

    /// <summary>
    /// The scene alone isn't enough, as the loading screen may still cover it.
    /// </summary>
    private static void RunToPath(GameHarness game) => game.RunUntil(
        static () => Scene.Active.Name == "LearningPath_Japan" && !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp(),
        60,
        "the learning path");

    private static string?[] AliveOf(List<WeakReference> things) =>
        [.. things.Where(static thing => thing.IsAlive).Select(static thing => thing.Target?.GetType().Name).Distinct()];

    /// <summary>
    /// Gives sorted texts, so that two counts can be compared line by line and a failed comparison
    /// names what has grown.
    /// </summary>
    private static IReadOnlyList<string> Holdings() =>
    [
        .. Scene.FindAll<Component>(alsoInactive: true).GroupBy(static component => component.GetType().Name)
            .Select(static kind => $"{kind.Count()} {kind.Key}").Order(),
        .. Assets.Unreleased.Order(),
        $"{GlobalContext.Context.Count} services",
    ];
}
