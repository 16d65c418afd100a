using System.Text;
using ContentPack.Building;
using ContentPack.Drawings;

namespace ContentPack.Catalogs;

/// <summary>What the game shows before it has reached any server, and on every screen: letters, icons, buttons, own drawings, sounds.</summary>
public static class ShippedCatalog
{
    private static readonly string[] Scripts = ["latin", "latin-ext", "vietnamese"];

    public static CatalogSheet From(Sources sources, IEnumerable<string> emoji)
    {
        var sheet = new CatalogSheet("shipped");
        foreach (var font in (string[])["baloo-2", "andika"])
        {
            foreach (var script in Scripts)
            {
                var name = $"font_{font}_700_{script}".Replace('-', '_');
                sheet.Add(name, $"fonts/{name}.ttf", path => Letters.Unpacked(path, Letters.FileOf(sources.Packages, font, script)));
            }
        }

        foreach (var drawing in sources.FilesOf("art", "*.svg"))
        {
            sheet.AddDrawing(drawing);
        }

        foreach (var figure in sources.FilesOf("figures", "*.svg"))
        {
            sheet.AddDrawing(figure);
            var name = Path.GetFileNameWithoutExtension(figure);
            sheet.AddFigure(name, sources.FigureOf(name));
        }

        foreach (var name in sources.People.Names)
        {
            sheet.AddFigure(name, sources.FigureOf(name));
        }

        foreach (var name in emoji)
        {
            sheet.AddText($"emoji_{name}", $"emoji/{name}.svg", sources.Emoji.DrawingOf(name, "content/art/emoji.json", "'shipped'"));
        }

        foreach (var sound in sources.FilesOf("sounds", "*.ogg"))
        {
            sheet.AddCopy(sound, "sounds");
        }

        // Heard while its volume is chosen.
        sheet.AddName("SampleSfx", "sounds/sound_ticket.ogg");
        return sheet;
    }

    private static void AddDrawing(this CatalogSheet sheet, string path)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        sheet.AddText($"art_{name.Replace('-', '_')}", $"art/{name}.svg", SvgFile.Sized(path));
    }

    /// <summary>The two texts of which the game builds a figure that moves.</summary>
    private static void AddFigure(this CatalogSheet sheet, string name, FigureDrawing figure)
    {
        sheet.Add($"figure_{name}_atlas", $"figures/{name}_atlas.json", figure.Svg, () => Encoding.UTF8.GetBytes(figure.Atlas));
        sheet.Add($"figure_{name}_skeleton", $"figures/{name}_skeleton.json", figure.Svg + figure.Animations, () => Encoding.UTF8.GetBytes(figure.Skeleton));
    }
}
