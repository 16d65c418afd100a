/*
 * Builds a temporary folder with a lessons.json and the content it refers to, so that a test can
 * choose units, lessons and puzzles itself. Activities and content are symbolic links into the
 * pack beside the test program; only the thumbnails get a real folder. The constructor does all
 * the work, and Dispose deletes the folder.
 */
using Newtonsoft.Json.Linq;

namespace Kivo.Tests;

/// <summary>The tests' activities on a path of one's own.</summary>
internal sealed class OwnLessons : IDisposable
{
    private const string Pictures = "thumbnails";

    /// <summary>
    /// Taken by the unit's index, so more than two units throw.
    /// </summary>
    private static readonly string[] Worlds = ["japan_1", "france_1"];

    /// <param name="units">The activities of each lesson of each unit. Lessons are called "1.1", "1.2", "2.1" and so on.</param>
    /// <param name="hasChests">Each lesson ends with one.</param>
    /// <param name="puzzles">What the house of the puzzles has.</param>
    /// <param name="price">Of each of them.</param>
    public OwnLessons(int[][][] units, bool hasChests = false, IEnumerable<int>? puzzles = null, int price = 1)
    {
        var pack = Path.Combine(AppContext.BaseDirectory, "pack");
        Directory.CreateSymbolicLink(Path.Combine(Folder, "activities"), Path.Combine(pack, "activities"));
        // The thumbnails are left out because a link would send the copies made below into the
        // pack itself.
        foreach (var folder in Directory.EnumerateDirectories(Path.Combine(pack, "content")).Where(static folder => !folder.EndsWith(Pictures, StringComparison.Ordinal)))
        {
            Directory.CreateSymbolicLink(Path.Combine(Directory.CreateDirectory(Path.Combine(Folder, "content")).FullName, Path.GetFileName(folder)), folder);
        }

        var pictures = Directory.CreateDirectory(Path.Combine(Folder, "content", Pictures)).FullName;
        // An activity may occur in several lessons, but File.Copy throws when the target exists,
        // hence Distinct.
        foreach (var activity in units.SelectMany(static unit => unit).SelectMany(static lesson => lesson).Distinct())
        {
            File.Copy(Path.Combine(pack, "content", Pictures, "1.png"), Path.Combine(pictures, $"{activity}.png"));
        }

        // Units of [[[1, 2], [3]]] become one unit in "japan_1", with lesson "1.1" holding 1 and 2
        // and lesson "1.2" holding 3.
        var path = new JObject
        {
            ["id"] = "level-1",
            ["title"] = "First words",
            ["units"] = new JArray(units.Select((lessons, unit) => new JObject
            {
                ["environment"] = Worlds[unit],
                ["lessons"] = new JArray(lessons.Select((activities, lesson) => Lesson($"{unit + 1}.{lesson + 1}", activities, hasChests))),
            })),
        };
        var house = new JObject
        {
            ["label"] = "puzzle_house",
            ["title"] = "Puzzles",
            ["activities"] = new JArray((puzzles ?? []).Select(id => new JObject { ["id"] = id, ["cost"] = price })),
        };
        File.WriteAllText(Path.Combine(Folder, "lessons.json"), new JObject { ["locale"] = "en-US", ["paths"] = new JArray(path), ["areas"] = new JArray(house) }.ToString());
    }

    /// <summary>
    /// Initialised before the constructor's body runs, which needs the folder from its first link
    /// on.
    /// </summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("lessons").FullName;

    /// <summary>
    /// Removes the links themselves, not the pack's folders behind them.
    /// </summary>
    public void Dispose() => Directory.Delete(Folder, recursive: true);

    private static JObject Lesson(string id, int[] activities, bool hasChest)
    {
        var lesson = new JObject { ["id"] = id, ["title"] = $"Lesson {id}", ["activities"] = new JArray(activities) };
        if (hasChest)
        {
            lesson["chest"] = new JObject { ["tickets"] = 2 };
        }

        return lesson;
    }
}
