using Zerin.Engine;

namespace App.Puzzles;

/// <summary>Names the scene and the templates of puzzles.</summary>
public static class PuzzleScenes
{
    public static void Register()
    {
        PuzzleTemplates.Register();
        Scene.Register(PuzzleScene.Name, static () => SamplePuzzle.IsNeeded ? [new Node("Sample", new SamplePuzzle())] : PuzzleScene.Build());
    }
}
