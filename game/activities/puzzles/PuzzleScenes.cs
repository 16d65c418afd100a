using App.Activities.Objects;
using App.UI.Kit;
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
        Samples.RegisterPage(PuzzleScene.Name, PuzzleScene.Build, OpenFarm);
    }

    private static void OpenFarm(Navigator navigator) => navigator.PushNamed(Jigsaw, new ActivityNavigationObject
    {
        ActivityId = Farm,
        ActivityType = Jigsaw,
        EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
    });
}
