using System.Text;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Lessons;
using ContentPack.Pets;
using ContentPack.Speech;
using Newtonsoft.Json;
using Zerin.Engine;

namespace ContentPack.Games.Sequencing;

/// <summary>What all games at the food machine share: the machine itself, its kitchen, titles, sounds, and where pets stand.</summary>
public static class FoodMachine
{
    public const string PullTheLever = "Now pull the lever!";

    /// <summary>As the lever is called in the scene.</summary>
    public const string Lever = "Lever";

    private const string Folder = "games/sequencing";

    public static void AddTo(CatalogSheet sheet, Course course)
    {
        var sources = course.Sources;
        foreach (var figure in new[] { "machine", "lever" })
        {
            var svg = File.ReadAllText(sources.PathOf($"{Folder}/{figure}.svg"));
            var moves = File.ReadAllText(sources.PathOf($"{Folder}/{figure}.json"));
            var texts = new Lazy<(string Atlas, string Skeleton)>(() => SvgFigure.Read(svg).Write(moves));
            var name = $"sequencing_bites_{figure}";
            sheet.Add($"{name}_atlas", $"machine/{figure}_atlas.json", svg, () => Encoding.UTF8.GetBytes(texts.Value.Atlas));
            sheet.Add($"{name}_skeleton", $"machine/{figure}_skeleton.json", svg + moves, () => Encoding.UTF8.GetBytes(texts.Value.Skeleton));
        }

        foreach (var scene in new[] { "background", "mixed_bites_title", "letter_bites_title", "sound_bites_title", "word_bites_title" })
        {
            sheet.AddText($"sequencing_bites_{scene}", $"machine/{scene}.svg", new SceneDrawing(sources, $"{Folder}/{scene}.svg").Whole);
        }

        sheet.AddName("sequencing_bites_background_music", "music/machine_music.ogg");
        foreach (var (address, sound) in new[] { ("lever_pull", "lever"), ("food_thru_tube", "food_tube"), ("food_filling", "food_filling") })
        {
            sheet.AddCopy(sources.PathOf($"sounds/sound_{sound}.ogg"), "machine", $"sequencing_bites_{address}_audio");
        }

        sheet.AddCopy(course.Speech.FileOf(Recordings.Narrator, PullTheLever), "machine", "5_mixedtutorial_pull_the_lever");

        // All kinds are drawn in one size. In the machine's window only the head is to be seen.
        var place = new
        {
            CutScene = new { Position = new[] { 0f, 0, 0 }, Rotation = new[] { 0f, 0, 0 }, Scale = new[] { 1.7f, 1.7f, 1 } },
            Window = new { Position = new[] { 0f, -2.95f, 0 }, Rotation = new[] { 0f, 0, 0 }, Scale = new[] { 1.12f, 1.12f, 1 } },
        };
        var places = PetPark.Read(course).Kinds.ToDictionary(static kind => kind.Label, _ => place);
        sheet.AddText("sequencing_bites_pet_transforms", "machine/pets.json", JsonConvert.SerializeObject(places, Formatting.Indented));
    }
}
