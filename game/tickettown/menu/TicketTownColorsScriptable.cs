using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketTown.Menu.Scripts;

/// <summary>How a house looks inside.</summary>
/// <param name="CategoryBgColor">Behind the categories.</param>
/// <param name="ChevronColor">Of the arrows that turn the pages.</param>
/// <param name="ChevronPanelTopColor">Of the board on which the arrows stand.</param>
/// <param name="BgImage">The wall, with the awning over it.</param>
public sealed record TicketTownColorsScriptable(Colour CategoryBgColor, Tone ChevronColor, Colour ChevronPanelTopColor, Colour ChevronPanelBottomColor, Func<Sprite> BgImage)
{
    private static readonly TicketTownColorsScriptable Library = Make("#5AA2F0", "#D6E9FB", "#BFDDF8", Tone.Sky);

    private static readonly Dictionary<string, TicketTownColorsScriptable> Houses = new()
    {
        ["theater"] = Make("#F0625C", "#FFE3DC", "#FFD0C6", Tone.Coral),
        ["puzzle_house"] = Make("#8C74F0", "#E9E3FD", "#D8CEFB", Tone.Brand),
        ["art_house"] = Make("#2DBFB4", "#D9F5F1", "#BFEDE6", Tone.Go),
        ["game_house"] = Make("#FFC93C", "#FFF1CE", "#FFE5A6", Tone.Sun),
        ["magic_rainbow_traceables"] = Make("#FF9DC0", "#FFE9F1", "#FFD6E5", Tone.Brand),
    };

    /// <summary>The library's where an area has none of its own.</summary>
    public static TicketTownColorsScriptable Of(string area) => Houses.GetValueOrDefault(area, Library);

    private static TicketTownColorsScriptable Make(string strong, string wall, string floor, Tone arrows) => new(
        CategoryBgColor: Colour.White.WithAlpha(0.6f),
        ChevronColor: arrows,
        ChevronPanelTopColor: Colour.White.WithAlpha(0.75f),
        ChevronPanelBottomColor: Colour.White.WithAlpha(0.45f),
        BgImage: () => HouseWall.Draw(Colour.Hex(strong), Colour.Hex(wall), Colour.Hex(floor)));
}
