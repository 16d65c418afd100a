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
            Add(Moles, OfMoles(environment), StageGround.OfMoles(sources, environment), ["fg", "hole", "hole_rim", "sign_mask"]);
            Add(Bubbles, OfBubbles(environment), StageGround.OfBubbles(sources, environment), ["bubble"]);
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
