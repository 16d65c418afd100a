using App.Activities.Objects;
using App.LearningPath.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.Puzzles;

/// <summary>Opens a puzzle by itself, for <c>--scene PuzzleGame</c>: starts the game as usual and goes straight to the farm.</summary>
internal sealed class SamplePuzzle : Component
{
    private const int Farm = 5188;
    private const string Jigsaw = "PUZZLE_JIGSAW";

    /// <summary>True when the game has not been started.</summary>
    public static bool IsNeeded => GlobalContext.Context.Find<Navigator>() is null;

    protected override void OnStart()
    {
        Scene.KeepAcrossLoads(Node);
        SampleWorld.Open(Environment.Japan);
        Loop.Forget(Open(Token));
    }

    private async Task Open(CancellationToken ct)
    {
        await Loop.Until(static () => Scene.Active.Name == "LearningPath_Japan", ct);
        GlobalContext.Need<Navigator>().PushNamed(Jigsaw, new ActivityNavigationObject
        {
            ActivityId = Farm,
            ActivityType = Jigsaw,
            EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
        });
        Node.Destroy();
    }
}
