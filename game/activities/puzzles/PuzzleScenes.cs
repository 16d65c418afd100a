using App.Activities.Objects;
using App.LearningPath.Scripts;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.Puzzles;

/// <summary>Names the scene and the templates of puzzles.</summary>
public static class PuzzleScenes
{
    private const int Farm = 5188;
    private const string Jigsaw = "PUZZLE_JIGSAW";

    public static void Register()
    {
        PuzzleTemplates.Register();
        Scene.Register(PuzzleScene.Name, static () =>
            SampleVisit.IsNeeded ? [new Node("Sample", new SampleVisit { Go = OpenFarm })] : PuzzleScene.Build());
    }

    private static void OpenFarm(Navigator navigator) => navigator.PushNamed(Jigsaw, new ActivityNavigationObject
    {
        ActivityId = Farm,
        ActivityType = Jigsaw,
        EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
    });
}
