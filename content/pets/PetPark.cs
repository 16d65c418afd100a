using ContentPack.Building;
using ContentPack.Lessons;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Pets;

/// <summary>Who lives in the pet park, and what the care for them costs.</summary>
/// <param name="Care">Tickets for "food", "water", "wash" and "play".</param>
public sealed record PetPark(IReadOnlyDictionary<string, int> Care, IReadOnlyList<PetKind> Kinds)
{
    private const int FirstOffers = 5;

    public static PetPark Read(Course course) => course.Read<PetPark>("pets/pets.yaml");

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

    /// <summary>The moving figures, under the addresses by which the game knows them.</summary>
    public void AddTo(CatalogSheet sheet, Sources sources)
    {
        foreach (var kind in Kinds)
        {
            var drawing = new PetDrawing(sources, kind);
            var figure = new Lazy<PetFigure>(() => new PetFigure(drawing, File.ReadAllText(sources.PathOf("pets/acts.json"))));
            var recipe = string.Concat(kind.Colors.Select(drawing.Paint)) + File.ReadAllText(sources.PathOf("pets/acts.json"));
            sheet.Add($"zivozaz_{kind.Label}_atlas", $"pets/{kind.Label}_atlas.json", recipe, () => System.Text.Encoding.UTF8.GetBytes(figure.Value.Atlas));
            sheet.Add($"zivozaz_{kind.Label}_skeleton", $"pets/{kind.Label}_skeleton.json", recipe, () => System.Text.Encoding.UTF8.GetBytes(figure.Value.Skeleton));
            foreach (var coat in kind.Colors)
            {
                sheet.Add($"zivozaz_{kind.Label}_{coat.Name}", $"pets/{kind.Label}_{coat.Name}.png", recipe, () => figure.Value.DrawPage(coat));
                sheet.AddText($"zivozaz_{kind.Label}_{coat.Name}_sprite", $"pets/{kind.Label}_{coat.Name}.svg", drawing.Paint(coat));
            }
        }
    }
}
