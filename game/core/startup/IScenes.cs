namespace App.Core.Startup;

/// <summary>
/// Names the scenes, templates and samples of a folder. One class in the folder implements this, and its file says so to
/// the game: <c>[assembly: Scenes&lt;App.Activities.Puzzles.PuzzleScenes&gt;]</c>.
/// </summary>
public interface IScenes
{
    static abstract void Register();
}
