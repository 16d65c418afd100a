using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Reading;
using SkiaSharp;

namespace ContentPack.People;

/// <summary>
/// Draws people as the friends are drawn, with the friends' bones, so that they have all their gestures. There is one rig;
/// people.yaml says what each of them looks like.
/// </summary>
public sealed class PeopleDrawings(Sources sources)
{
    private const string File = "people/people.yaml";
    private const string Parts = "people/parts.svg";

    /// <summary>Whoever has this part is taller by so much.</summary>
    private const string Grown = "grown";
    private const int GrownBy = 44;

    // As the rig has them: lighter towards the top, the color itself, and on the far side.
    private static readonly (string Light, string Own, string Far)[] Drawn =
    [
        ("#F7C59F", "#E8A87C", "#DB9A70"),
        ("#6B4636", "#4A2E26", "#3A221C"),
        ("#4FB0F5", "#2F9BEF", "#1C74C4"),
        ("#6F7EB4", "#5D6CA3", "#4D5A8C"),
        ("#FF8F83", "#FF7466", "#D94E48"),
    ];

    private readonly IReadOnlyDictionary<string, Person> _people = new EntryReader(File, new Dictionary<Type, IDictionary>())
        .Read<IReadOnlyDictionary<string, Person>>(EntryReader.Parse(File, System.IO.File.ReadAllText(sources.PathOf(File))));

    public IEnumerable<string> Names => _people.Keys;

    public bool Knows(string name) => _people.ContainsKey(name);

    public bool IsGrown(string name) => _people[name].Parts.Split(' ').Contains(Grown);

    public string Draw(string name)
    {
        var person = _people[name];
        var (rig, parts) = (SvgFile.Read(sources.PathOf("people/person.svg")), SvgFile.Read(sources.PathOf(Parts)));
        var own = person.Parts.Split(' ');
        string[] grown = [$"body-{Grown}", $"arm-near-{Grown}", $"arm-far-{Grown}", .. own.Where(static part => part != Grown)];
        foreach (var part in IsGrown(name) ? grown : own)
        {
            Put(Find(parts, part, name), Find(rig, part[..part.LastIndexOf('-')], name));
        }

        if (IsGrown(name))
        {
            Raise(Find(rig, "head", name));
            Raise(Find(rig, "dream", name));
        }

        return Paint(rig.ToString(SaveOptions.DisableFormatting), name, person.Colours.Split(' '));
    }

    private static XElement Find(XElement drawing, string group, string person) =>
        drawing.Descendants().FirstOrDefault(element => element.Attribute("id")?.Value == group) ??
        throw new SourceException($"content/{File}", person, $"there is no part '{group}' in content/{Parts}");

    /// <summary>Instead of the shapes there; what moves by itself, such as an apple in the hand, stays.</summary>
    private static void Put(XElement part, XElement place)
    {
        place.Elements().Where(static element => element.Attribute("data-pivot") is null).Remove();
        place.AddFirst(part.Elements());
        if (part.Attribute("data-pivot") is { } pivot)
        {
            place.SetAttributeValue(pivot.Name, pivot.Value);
        }
    }

    private static void Raise(XElement element)
    {
        if (element.Attribute("data-pivot")?.Value.Split(' ') is [var x, var y])
        {
            element.SetAttributeValue("data-pivot", $"{x} {int.Parse(y, CultureInfo.InvariantCulture) - GrownBy}");
        }

        if (element.Name.LocalName == "g" && element.Attribute("transform") is null)
        {
            element.Elements().ToList().ForEach(Raise);
            return;
        }

        element.SetAttributeValue("transform", $"translate(0 {-GrownBy}) {element.Attribute("transform")?.Value}".Trim());
    }

    private static string Paint(string svg, string name, string[] colours)
    {
        if (colours.Length != Drawn.Length || !colours.All(static colour => SKColor.TryParse(colour, out _)))
        {
            throw new SourceException($"content/{File}", name, "it needs five colors such as #4A2E26: of skin, hair, top, trousers and shoes");
        }

        var paints = new Dictionary<string, string>();
        foreach (var (drawn, colour) in Drawn.Zip(colours))
        {
            SKColor.Parse(colour).ToHsl(out var hue, out var strength, out var light);
            paints[drawn.Light] = Write(SKColor.FromHsl(hue, strength, light + ((100 - light) * 0.18f)));
            paints[drawn.Own] = colour;
            paints[drawn.Far] = Write(SKColor.FromHsl(hue, strength, light * 0.86f));
        }

        return Regex.Replace(svg, string.Join('|', paints.Keys), match => paints[match.Value]);
    }

    private static string Write(SKColor colour) => $"#{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";
}
