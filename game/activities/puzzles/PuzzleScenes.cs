using App.Activities;
using App.Startup.Scripts;

[assembly: Scenes<App.Puzzles.PuzzleScenes>]

namespace App.Puzzles;

/// <summary>Names the scene and the templates of puzzles.</summary>
public sealed class PuzzleScenes : IScenes
{
    public static void Register()
    {
        PuzzleTemplates.Register();
        SampleActivity.RegisterPage(PuzzleScene.Name, PuzzleScene.Build, "PUZZLE_JIGSAW", "PUZZLE");
    }
}
