using App.Activities.Frame;
using App.Core.Startup;

[assembly: Scenes<App.Activities.Puzzles.PuzzleScenes>]

namespace App.Activities.Puzzles;

/// <summary>Names the scene and the templates of puzzles.</summary>
public sealed class PuzzleScenes : IScenes
{
    public static void Register()
    {
        PuzzleTemplates.Register();
        SampleActivity.RegisterPage(PuzzleScene.Name, PuzzleScene.Build, "PUZZLE_JIGSAW", "PUZZLE");
    }
}
