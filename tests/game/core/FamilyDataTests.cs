/*
 * Starts whole games on a family folder and checks that the active child stays the same through
 * damaged files, links without a session and a service that is gone. Play does the common part: it
 * opens a home and a game on the folder, answers the message about a damaged file if one is
 * expected, waits for the learning path and then runs the test's own steps.
 */
using App.Account;
using App.CoreServices.DeepLinks;
using Kivo.Server;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Core;

/// <summary>Whatever happens to a family's files, its child plays on, and the parents read in plain words what was wrong.</summary>
public sealed class FamilyDataTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("family").FullName;

    private static string? Child => GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("service/family.db", "was damaged", "")]
    [InlineData("service/family.db", "was damaged", "the child goes on without a name of this computer")]
    [InlineData("game/secrets", "", "")]
    [InlineData("game/preferences.jsonl", "", "")]
    public void A_damaged_file_costs_no_child_its_place(string file, string words, string alsoLost)
    {
        // The first game fills the folder, and Play disposes it before the file is spoilt.
        var child = Play(static game => Child);
        File.WriteAllText(Path.Combine(_folder, file), "{ \"tok");
        // Just the length of alsoLost counts; its text names the case.
        if (alsoLost.Length > 0)
        {
            File.Delete(Path.Combine(_folder, "game/secrets"));
        }

        Assert.Equal(child, Play(
            game =>
            {
                Assert.Equal(words.Length > 0 ? 1 : 0, _told);
                return Child;
            },
            words));
    }

    /// <summary>Anybody can send one, and a browser does it without a question.</summary>
    [Theory]
    [InlineData("""{"token":"stale"}""")]
    [InlineData("""{"token":""}""")]
    [InlineData("""{"sceneToLoad":"token"}""")]
    public void A_link_without_a_session_neither_ends_a_game_nor_signs_a_family_out(string payload) => Play(game =>
    {
        // The token is kept from before the link, so the check is on this very run of the game.
        var (child, run) = (Child, Application.RunToken);
        game.Game.Single<DeepLinkService>().Receive(DeepLink.Read($"kivo://login?{Uri.EscapeDataString(payload)}"));
        game.Run(seconds: 5);
        Assert.False(run.IsCancellationRequested);
        Assert.Equal(child, Child);
        return child;
    });

    [Fact]
    public void Whoever_looks_away_while_the_service_is_gone_hears_nothing_of_it() => Play(game =>
    {
        game.Uncover();
        game.Home.Service.Troubles.Add(new Trouble { Status = 503 });
        game.Focus(false);
        game.Focus(true);
        game.Run(seconds: 20);
        Assert.False(game.Reads("Try again"));
        return Child;
    });

    /// <summary>
    /// Counts the messages seen in one test: 0 after a start without words, 1 once the damage was
    /// told.
    /// </summary>
    private int _told;

    private string? Play(Func<GameHarness, string?> play, string words = "")
    {
        // Disposal goes in reverse, so the game ends before the home it plays in.
        using var home = new TestHome(_folder);
        using var game = new GameHarness(home);
        if (words.Length > 0)
        {
            game.RunUntil(() => game.Reads(words), 20, words);
            _told++;
            game.Run(1);
            game.Click("Go on");
        }

        game.RunUntilScene("LearningPath_Japan", 30);
        return play(game);
    }
}
