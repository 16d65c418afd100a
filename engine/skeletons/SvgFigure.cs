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

    private SvgFigure(XElement drawing) => _drawing = drawing;

    public static SvgFigure Read(string svg) =>
        new(XDocument.Parse(svg).Root ?? throw new FormatException("The drawing of a figure is empty."));

    /// <summary>Makes both texts.</summary>
    /// <param name="animations">The object "animations" of the skeleton's text.</param>
    public (string Atlas, string Skeleton) Write(string animations = "{}")
    {
        var cut = new SvgCutter(_drawing);
        var (drawings, skin) = (new JsonObject(), new JsonObject());
        foreach (var part in cut.Parts)
        {
            var bone = cut.Bones.First(known => PlaceOf(known.Name) == PlaceOf(part.Bone));
            var place = part.Middle - bone.Pivot;
            drawings[part.Name] = part.Svg;
            if (skin[PlaceOf(part.Name)] is not JsonObject pictures)
            {
                skin[PlaceOf(part.Name)] = pictures = [];
            }

            pictures[part.Name.Split(':')[^1]] = new JsonObject { ["region"] = part.Name, ["at"] = new JsonArray(place.X, -place.Y) };
        }

        var skeleton = new JsonObject
        {
            ["bones"] = new JsonArray([.. cut.Bones.DistinctBy(static bone => PlaceOf(bone.Name)).Select(WriteBone)]),
            ["slots"] = new JsonArray([.. cut.Parts.DistinctBy(static part => PlaceOf(part.Name)).Select(WriteSlot)]),
            ["skins"] = new JsonObject { [SkeletonData.DefaultSkin] = skin },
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

    private static string PlaceOf(string name) => name.Split(':')[0];
}
