/*
 * Starts the game on the built content, jumps to the world numbered in FROM if there is one, lets
 * a CourseChild play WORLDS worlds (one by default), and then expects no errors.
 */
using System.Globalization;
using App.LearningPath.Scripts;
using App.LearningPath.Tools;
using Zerin.Engine;

namespace Kivo.Tests.Play;

/// <summary>The real course, played from the first start on.</summary>
public sealed class CourseTests
{
    /// <summary>
    /// Six folders up from the test binaries, so it depends on how deep the output folder lies.
    /// </summary>
    private static readonly string Pack = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "..", "..", "..", "build", "content"));

    [Fact]
    public void A_child_plays_from_the_first_game_to_the_next_world()
    {
        using var home = new TestHome(static options => options with { ContentFolder = Pack });
        using var game = new GameHarness(home);
        game.RunUntil(static () => Scene.FindAll<LearningPathGame>().Any(), 60, "the learning path");
        if (int.TryParse(Environment.GetEnvironmentVariable("FROM"), CultureInfo.InvariantCulture, out var first))
        {
            var path = game.Find<LearningPathGame>();
            var way = new LearningPathDebugMenu { UnitSequence = first }.GoToUnit();
            // The old path must be gone as well, or the search would find that one and end the
            // wait too early.
            game.RunUntil(() => way.IsCompleted && !path.IsAlive && Scene.FindAll<LearningPathGame>().Any(), 30, $"world {first}");
        }

        var child = new CourseChild(game, Environment.GetEnvironmentVariable("PICTURES") ?? "");
        for (var worlds = int.Parse(Environment.GetEnvironmentVariable("WORLDS") ?? "1", CultureInfo.InvariantCulture); worlds > 0; worlds--)
        {
            child.PlayWorld();
        }

        Assert.Empty(game.Errors);
    }
}
