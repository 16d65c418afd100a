using ContentPack.Drawings;
using ContentPack.Lessons;

namespace ContentPack.Games.Colouring;

/// <summary>The coloured drawings from which pictures to colour are made.</summary>
internal static class ColouringScene
{
    // Grows with the way in which lines are found.
    private const string Recipe = "lines 3 ";

    /// <summary>Null while nobody has drawn it.</summary>
    public static SceneDrawing? Find(Course course, string name)
    {
        var file = $"colouring/{name}.svg";
        if (!File.Exists(course.Sources.PathOf(file)))
        {
            return null;
        }

        var scene = new SceneDrawing(course.Sources, file);
        course.Shown.Check(scene, file);
        return scene;
    }

    public static string RecipeOf(string drawing) => Recipe + drawing;
}
