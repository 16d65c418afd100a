using App.Activities;
using App.UI.Kit;

namespace App.Puzzles;

/// <summary>Names the scene and the templates of puzzles.</summary>
public static class PuzzleScenes
{
    private const int Farm = 5188;

    public static void Register()
    {
        PuzzleTemplates.Register();
        Samples.RegisterPage(PuzzleScene.Name, PuzzleScene.Build, static navigator => SampleActivity.Open(navigator, "PUZZLE_JIGSAW", Farm));
    }
}
