using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Lessons;
using ContentPack.Stage;

namespace ContentPack.Games.WordGames;

/// <summary>Where moles and bubbles are met: in the world of their game. Holes, signs and bubbles are the same everywhere.</summary>
internal static class Places
{
    private const string Folder = "places";
    private const string Moles = "word_tapper";
    private const string Bubbles = "word_bubbles";

    // What lies before the moles is painted in the colours of each world: light, dark, and what grows there.
    private static readonly string[] Grass = ["#63BE6B", "#37A35B", "#A9C46A"];
    private static readonly string[] Dunes = ["#FFEBB8", "#EDC27A", "#A9C46A"];

    /// <summary>"garden_japan_1": what comes first is the moles' hat and the kind of their holes.</summary>
    public static string OfMoles(string environment) => $"{(StageGround.IsSandy(environment) ? "beach" : "garden")}_{environment}";

    public static string OfBubbles(string environment) => $"air_{environment}";

    public static void AddTo(CatalogSheet sheet, Sources sources, IEnumerable<World> worlds)
    {
        foreach (var drawing in sources.FilesOf("games/wordgames/art", "*.svg"))
        {
            sheet.AddText(Path.GetFileNameWithoutExtension(drawing), $"{Folder}/{Path.GetFileName(drawing)}", SvgFile.Sized(drawing));
        }

        foreach (var environment in worlds.Select(static world => world.Environment).Distinct())
        {
            Add(Moles, OfMoles(environment), StageGround.OfMoles(sources, environment), ["hole", "sign_mask"]);
            AddPainted("fg", environment, StageGround.IsBare(environment) ? "beach" : "garden");
            AddPainted("hole_rim", environment, StageGround.IsSandy(environment) ? "beach" : "garden");
            Add(Bubbles, OfBubbles(environment), StageGround.OfBubbles(sources, environment), ["bubble"]);
        }

        void AddPainted(string part, string environment, string place)
        {
            var name = $"{Moles}_{OfMoles(environment)}_{part}";
            var drawing = SvgFile.Sized(sources.PathOf($"games/wordgames/art/{Moles}_{place}_{part}.svg"));
            sheet.AddText(name, $"{Folder}/{name}.svg", (StageGround.IsBare(environment) ? Dunes : Grass).Zip(StageGround.ColoursBefore(environment))
                .Aggregate(drawing, static (painted, colour) => painted.Replace(colour.First, colour.Second, StringComparison.Ordinal)));
        }

        void Add(string game, string place, StageGround ground, string[] parts)
        {
            sheet.Add($"{game}_{place}_bg", $"{Folder}/{game}_{place}.webp", ground.Recipe, ground.Paint);
            foreach (var part in parts)
            {
                sheet.AddName($"{game}_{place}_{part}", $"{Folder}/{game}_{place.Split('_')[0]}_{part}.svg");
            }
        }
    }
}
