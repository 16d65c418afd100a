using System.Text;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Lessons;
using ContentPack.Speech;
using ContentPack.Town;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Pets;

/// <summary>Who lives in the pet park, and what the care for them costs.</summary>
/// <param name="Care">Tickets for "food", "water", "wash" and "play".</param>
/// <param name="Pictures">Drawings of the package by what they stand for.</param>
/// <param name="Voices">What the narrator says there, by the name that the game has for it.</param>
public sealed record PetPark(
    Dictionary<string, int> Care, Dictionary<string, string> Pictures, Dictionary<string, string> Voices, IReadOnlyList<PetKind> Kinds)
{
    private const string File = "pets/pets.yaml";
    private const int FirstOffers = 5;

    /// <exception cref="SourceException">A price is far above all others.</exception>
    public static PetPark Read(Course course)
    {
        var park = course.Read<PetPark>(File);
        Prices.Check(park.Kinds.Select(static kind => KeyValuePair.Create(kind.Label, kind.Cost)), File);
        Prices.Check(park.Care, File);
        return park;
    }

    /// <summary>What the service has to know of the pets.</summary>
    public Product Write() => Product.Text("pets.json", new JObject
    {
        ["care"] = JObject.FromObject(Care),
        ["kinds"] = new JArray(Kinds.Select(static (kind, index) => new JObject
        {
            ["label"] = kind.Label,
            ["cost"] = kind.Cost,
            ["colors"] = new JArray(kind.Colors.Select(static coat => coat.Name)),
            ["first"] = index < FirstOffers,
        })),
    }.ToString(Formatting.Indented));

    /// <summary>Everything that the game shows and says there, under the addresses that it knows.</summary>
    public void AddTo(CatalogSheet sheet, Course course)
    {
        var sources = course.Sources;
        AddFigures(sheet, sources);
        foreach (var (name, emoji) in Pictures)
        {
            sheet.AddText($"zivozaz_{name}", $"pets/{name}.svg", sources.Emoji.DrawingOf(emoji, $"content/{File}", $"'{name}'"));
        }

        foreach (var (color, face) in new[] { ("green", "happy"), ("yellow", "so-so"), ("red", "sad") })
        {
            sheet.AddText($"zivozaz_face_{color}", $"pets/face_{color}.svg", SvgFile.Sized(sources.PathOf($"art/face-{face}.svg")));
        }

        sheet.AddText("zivozaz_ticket_icon", "pets/ticket.svg", SvgFile.Sized(sources.PathOf("art/ticket.svg")));
        sheet.AddText("zivozaz_adoption_icon", "pets/adoption.svg", new SceneDrawing(sources, "pets/adoption.svg").Whole);
        sheet.AddText("zivozaz_bg", "pets/park.svg", new SceneDrawing(sources, "pets/park.svg").Whole);
        sheet.AddText("zivozaz_adoption_bg", "pets/adoption-room.svg", new SceneDrawing(sources, "pets/adoption-room.svg").Whole);
        sheet.AddName("zivozaz_bgm_audio", "music/park_music.ogg");
        foreach (var (name, text) in Voices)
        {
            sheet.AddCopy(course.Speech.FileOf(Recordings.Narrator, text), "voices", $"zivozaz_host_audio_{name}");
        }
    }

    private void AddFigures(CatalogSheet sheet, Sources sources)
    {
        var acts = System.IO.File.ReadAllText(sources.PathOf("pets/acts.json"));
        foreach (var kind in Kinds)
        {
            var drawing = new PetDrawing(sources, kind);
            var figure = new Lazy<PetFigure>(() => new PetFigure(drawing, acts));
            var recipe = string.Concat(kind.Colors.Select(drawing.Paint)) + acts;
            sheet.Add($"zivozaz_{kind.Label}_atlas", $"pets/{kind.Label}_atlas.json", recipe, () => Encoding.UTF8.GetBytes(figure.Value.Atlas));
            sheet.Add($"zivozaz_{kind.Label}_skeleton", $"pets/{kind.Label}_skeleton.json", recipe, () => Encoding.UTF8.GetBytes(figure.Value.Skeleton));
            foreach (var coat in kind.Colors)
            {
                sheet.Add($"zivozaz_{kind.Label}_{coat.Name}", $"pets/{kind.Label}_{coat.Name}.png", recipe, () => figure.Value.DrawPage(coat));
                sheet.AddText($"zivozaz_{kind.Label}_{coat.Name}_sprite", $"pets/{kind.Label}_{coat.Name}.svg", drawing.Paint(coat));
            }
        }
    }
}
