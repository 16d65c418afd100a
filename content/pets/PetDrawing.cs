using System.Xml.Linq;
using ContentPack.Building;

namespace ContentPack.Pets;

/// <summary>Draws a kind of pet: the common rig with its own ears and tail, in any coat.</summary>
public sealed class PetDrawing
{
    private const string Parts = "pets/kinds.svg";

    /// <summary>The colors in which rig and parts are drawn, in the order of a coat's.</summary>
    private static readonly string[] Drawn = ["#FFB052", "#FF8F2E", "#F58626", "#FFF0D9", "#7A3B2E"];

    private readonly string _svg;

    public PetDrawing(Sources sources, PetKind kind)
    {
        Kind = kind;
        var (rig, parts) = (XDocument.Load(sources.PathOf("pets/pet.svg")), XDocument.Load(sources.PathOf(Parts)));
        if (kind.Ears is { } ears)
        {
            Exchange("ear-left", $"ear-left-{ears}");
            Exchange("ear-right", $"ear-right-{ears}");
        }

        if (kind.Tail is { } tail)
        {
            Exchange("tail", $"tail-{tail}");
        }

        if (kind.Mane is { } mane)
        {
            Exchange("mane", $"mane-{mane}");
        }

        _svg = rig.ToString(SaveOptions.DisableFormatting);

        void Exchange(string place, string part)
        {
            var (old, other) = (Find(rig, place), Find(parts, part));
            old.SetAttributeValue("data-pivot", other.Attribute("data-pivot")?.Value);
            old.ReplaceNodes(other.Nodes());
        }
    }

    public PetKind Kind { get; }

    public string Paint(Coat coat) => Drawn
        .Zip([coat.Light, coat.Dark, coat.Shade, coat.Muzzle, coat.InnerEar])
        .Aggregate(_svg, static (svg, color) => svg.Replace($"\"{color.First}\"", $"\"{color.Second}\"", StringComparison.Ordinal));

    private static XElement Find(XDocument drawing, string group) =>
        drawing.Descendants().FirstOrDefault(element => element.Attribute("id")?.Value == group) ??
        throw new SourceException($"content/{Parts}", $"\"{group}\"", "there is no such group");
}
