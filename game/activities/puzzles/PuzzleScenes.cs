using App.Activities;
using App.Startup.Scripts;
using App.UI.Kit;

[assembly: Scenes<App.Puzzles.PuzzleScenes>]

namespace App.Puzzles;

/// <summary>Names the scene and the templates of puzzles.</summary>
public sealed class PuzzleScenes : IScenes
{
    private const int Farm = 5188;

    public static void Register()
    {
        PuzzleTemplates.Register();
        Samples.RegisterPage(PuzzleScene.Name, PuzzleScene.Build, static navigator => SampleActivity.Open(navigator, "PUZZLE_JIGSAW", Farm));
    }
}
