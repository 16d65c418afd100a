using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace Zerin.Engine;

/// <summary>
/// Turns a drawing into a figure that can move: each group with a data-pivot becomes a bone that turns about that point.
/// Its shapes become pictures in the order in which they are drawn, so that a body can lie between its two arms. Gives
/// the two texts of which <see cref="SkeletonData"/> is built. A group "mouth:sad" is no bone of its own but another picture,
/// "sad", for the place "mouth".
/// </summary>
public sealed class SvgFigure
{
    private readonly XElement _drawing;
    private readonly List<(string Name, SvgFigure Figure)> _skins = [];

    private SvgFigure(XElement drawing) => _drawing = drawing;

    public static SvgFigure Read(string svg) =>
        new(XDocument.Parse(svg).Root ?? throw new FormatException("The drawing of a figure is empty."));

    /// <summary>Puts a group of another drawing, with its pivot, in the place of one of this figure's.</summary>
    public SvgFigure Exchange(string group, string otherSvg, string otherGroup)
    {
        var (old, other) = (Find(group), Read(otherSvg).Find(otherGroup));
        old.SetAttributeValue("data-pivot", other.Attribute("data-pivot")?.Value);
        old.ReplaceNodes(other.Nodes());
        return this;
    }

    /// <summary>A figure with the same groups and other shapes or colours, to be chosen by that name.</summary>
    public SvgFigure AddSkin(string name, SvgFigure figure)
    {
        _skins.Add((name, figure));
        return this;
    }

    /// <summary>Makes both texts.</summary>
    /// <param name="animations">The object "animations" of the skeleton's text.</param>
    public (string Atlas, string Skeleton) Write(string animations = "{}")
    {
        var cut = new SvgCutter(_drawing);
        var (drawings, skins) = (new JsonObject(), new JsonObject());
        WriteSkin(SkeletonData.DefaultSkin, "", cut, cut.Bones, drawings, skins);
        foreach (var (name, figure) in _skins)
        {
            WriteSkin(name, $"{name}/", new SvgCutter(figure._drawing), cut.Bones, drawings, skins);
        }

        var skeleton = new JsonObject
        {
            ["bones"] = new JsonArray([.. cut.Bones.DistinctBy(static bone => PlaceOf(bone.Name)).Select(WriteBone)]),
            ["slots"] = new JsonArray([.. cut.Parts.DistinctBy(static part => PlaceOf(part.Name)).Select(WriteSlot)]),
            ["skins"] = skins,
            ["animations"] = JsonNode.Parse(animations),
        };
        return (new JsonObject { ["drawings"] = drawings }.ToJsonString(), skeleton.ToJsonString());
    }

    private static JsonObject WriteBone(SvgBone bone)
    {
        var at = bone.Pivot - (bone.Parent ?? bone).Pivot;
        var written = new JsonObject { ["name"] = PlaceOf(bone.Name), ["at"] = new JsonArray(at.X, -at.Y) };
        if (bone.Parent is not null)
        {
            written["parent"] = PlaceOf(bone.Parent.Name);
        }

        return written;
    }

    private static JsonObject WriteSlot(SvgPart part)
    {
        var slot = new JsonObject { ["name"] = PlaceOf(part.Name), ["bone"] = PlaceOf(part.Bone) };
        if (part.IsHidden)
        {
            slot["picture"] = null;
        }

        return slot;
    }

    private static void WriteSkin(
        string name, string prefix, SvgCutter cut, List<SvgBone> bones, JsonObject drawings, JsonObject skins)
    {
        var skin = new JsonObject();
        foreach (var part in cut.Parts)
        {
            // All skins hang on the figure's own bones, wherever their drawing has its pivots.
            var bone = bones.Find(known => PlaceOf(known.Name) == PlaceOf(part.Bone)) ??
                throw new FormatException($"Skin '{name}' has a group '{part.Bone}' that the figure doesn't have.");
            var place = part.Middle - bone.Pivot;
            drawings[prefix + part.Name] = part.Svg;
            if (skin[PlaceOf(part.Name)] is not JsonObject pictures)
            {
                skin[PlaceOf(part.Name)] = pictures = [];
            }

            pictures[part.Name.Split(':')[^1]] = new JsonObject { ["region"] = prefix + part.Name, ["at"] = new JsonArray(place.X, -place.Y) };
        }

        skins[name] = skin;
    }

    private static string PlaceOf(string name) => name.Split(':')[0];

    private XElement Find(string group) =>
        _drawing.Descendants().FirstOrDefault(element => element.Attribute("id")?.Value == group) ??
        throw new ArgumentException($"The drawing has no group '{group}'.");
}
