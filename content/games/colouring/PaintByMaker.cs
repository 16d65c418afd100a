using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Lessons;

namespace ContentPack.Games.Colouring;

/// <summary>
/// Painting by what is heard: "Color the crab red." The drawing in colouring/ that has the world's name holds a thing for
/// each word.
/// </summary>
public sealed class PaintByMaker : IGameMaker
{
    private static readonly Dictionary<string, string> Paints = new()
    {
        ["red"] = "#F2453D",
        ["yellow"] = "#FFD02E",
        ["blue"] = "#2F8FEF",
        ["green"] = "#2FBF62",
        ["orange"] = "#FF9228",
        ["white"] = "#FFFFFF",
        ["purple"] = "#9459E8",
        ["pink"] = "#FF86B7",
        ["black"] = "#2E2E33",
        ["brown"] = "#A9683C",
        ["gray"] = "#9AA3B5",
    };

    public string Kind => "PBN";

    public string Icon => "crayon";

    public IEnumerable<Word> AskedIn(Game game, Course course) => game.Read<PaintByEntry>().Areas.Select(static area => area.Colour);

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var areas = game.Read<PaintByEntry>().Areas;
        if (ColouringScene.Find(course, game.World.Id) is not { } scene)
        {
            return [];
        }

        var prefix = $"paint_{game.Number}";
        var colours = areas.Select(static area => area.Colour).Distinct().ToArray();
        var content = new LpPaintBy.GetPaintByContentResponse
        {
            Environment = new()
            {
                Background = $"{prefix}_lines",
                BackgroundOutline = $"{prefix}_lines",
                ActivityStartAudio = game.Voices.AddressOf("Choose a color and paint!"),
            },
            Game = new() { Colors = { colours.Select(colour => MakePaint(game, colour)) } },
        };
        game.Voices.Add("pbn_affirmation_try_again", "That's another color. Try again!");
        game.Sheet.Add($"{prefix}_lines", "lines.png", ColouringScene.RecipeOf(scene.Whole), () => LineArt.DrawOnPaleGround(scene.Ground, scene.Whole));
        foreach (var (thing, colour, called) in areas)
        {
            var drawing = SceneDrawing.Text((scene.Things.Find(other => other.Word == thing.Id) ??
                                             throw game.Mistake($"content/colouring/{game.World.Id}.svg has nothing with the word \"{thing.Id}\"")).Drawing);
            var address = $"{prefix}_{thing.Id}";
            game.Sheet.Add(address, $"{thing.Id}.png", ColouringScene.RecipeOf(drawing), () => LineArt.DrawThing(drawing));
            game.Voices.Add($"{address}_task", $"Color the {(called.Length > 0 ? called : thing.Text)} {colour.Text}.");
            content.Game.PaintingAreas.Add(new LpPaintBy.PaintingArea { Image = address, ColorKey = Array.IndexOf(colours, colour) });
        }

        return game.Write(content, areas[0].Thing);
    }

    private static LpPaintBy.Color MakePaint(Game game, Word colour) => new()
    {
        ColorValue = Paints.GetValueOrDefault(colour.Id) ?? throw game.Mistake($"\"{colour.Id}\" is no color that can be painted with"),
        Label = colour.Text,
        Audio = colour.ToContent().Audio,
    };
}
