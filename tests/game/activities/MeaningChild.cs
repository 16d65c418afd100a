using App.Activities.Understanding;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.Understanding;

/// <summary>Answers what it has read or heard, as soon as a finger can reach the pictures.</summary>
internal sealed class MeaningChild : ISkill
{
    public static IReadOnlyList<string> Pictures =>
        [.. Stage.TargetFrames.Where(static frame => frame.Active).Select(static frame => frame.RoundAnswer!.Word)]; // Cards that lie there have one.

    private static MeaningStage Stage => Scene.FindAll<MeaningGame>().First().Stage;

    public static void Answer(GameDriver game, string word)
    {
        game.RunUntil(static () => Stage.Board.ReplayButton.Active, 30, "the moment to answer");
        game.Click(word);
        game.Run(seconds: 1);
    }

    public bool Use(GameDriver game)
    {
        if (!Scene.FindAll<MeaningGame>().Any() || !Stage.Board.ReplayButton.Active)
        {
            return false;
        }

        game.Click(Stage.TargetFrames.First(static frame => frame.RoundAnswer is { Correct: true }));
        return true;
    }
}
