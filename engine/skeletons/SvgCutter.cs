/*
 * Splits an SVG drawing into bones, which are the groups with a data-pivot, and parts, which are
 * small SVG texts of their own. The constructor does all the work: Walk goes through the elements
 * in drawing order and gathers shapes, and EndPart makes a part of them whenever another bone
 * takes over. Parts therefore stand in drawing order, and a bone can own several of them.
 */
using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Cuts a drawing into the parts that move by themselves.</summary>
internal sealed class SvgCutter
{
    private readonly XElement _drawing;
    private readonly Rect _view;
    private readonly List<XElement> _shapes = [];

    public SvgCutter(XElement drawing)
    {
        _drawing = drawing;
        var view = Numbers(drawing.Attribute("viewBox")?.Value);
        _view = view.Length == 4
            ? new(view[0], view[1], view[2], view[3])
            : throw new FormatException("The drawing of a figure has no viewBox.");
        Walk(drawing, null);
        // Shapes still left now lie outside of every bone, and this call throws for them.
        EndPart(null);
    }

    public List<SvgBone> Bones { get; } = [];
    public List<SvgPart> Parts { get; } = [];

    /// <summary>
    /// Null gives an empty array, so a missing viewBox fails the length check in the constructor.
    /// </summary>
    private static float[] Numbers(string? text) =>
        [.. (text ?? "").Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(static number => float.Parse(number, CultureInfo.InvariantCulture))];

    private void Walk(XElement group, SvgBone? bone)
    {
        foreach (var child in group.Elements())
        {
            if (child.Name.LocalName is "defs" or "style" or "title" or "desc")
            {
                continue;
            }

            if (child.Attribute("data-pivot") is { } mark)
            {
                // Shapes of the outer bone that come before this group lie beneath it, so they
                // must become a part before the group's own shapes are gathered.
                EndPart(bone);
                var pivot = Numbers(mark.Value);
                var name = child.Attribute("id")?.Value ?? throw new FormatException("A group with a data-pivot has no id.");
                var own = new SvgBone(
                    name, bone, new(pivot[0], pivot[1]), bone is { IsHidden: true } || child.Attribute("display")?.Value == "none");
                // Added before its children are walked, so a parent precedes them in the list.
                Bones.Add(own);
                Walk(child, own);
                EndPart(own);
            }
            else if (child.Descendants().Any(static below => below.Attribute("data-pivot") is not null))
            {
                // The group has no pivot itself but holds a bone further down, so it is walked and
                // not kept whole. InItsGroups gives its attributes back to the shapes.
                Walk(child, bone);
            }
            else
            {
                _shapes.Add(child);
            }
        }
    }

    /// <summary>Makes a part of the shapes since the last one: another bone is drawn next.</summary>
    private void EndPart(SvgBone? bone)
    {
        if (_shapes.Count == 0)
        {
            return;
        }

        if (bone is null)
        {
            throw new FormatException("Every shape of a figure belongs into a group with a data-pivot.");
        }

        // A part may reach out of the drawing while it is at rest, and be seen whole when it moves.
        var extent = FindExtent(MakeSvg(_view.Grown(MathF.Max(_view.Width, _view.Height) / 4)));
        // Shapes that leave no visible pixel make no part, but they are still dropped below so
        // that they don't slip into the next one.
        if (extent is { } place)
        {
            // The first part bears the bone's name and later ones a number: arm, arm-2, arm-3.
            var count = Parts.Count(part => part.Bone == bone.Name);
            var name = count == 0 ? bone.Name : $"{bone.Name}-{count + 1}";
            Parts.Add(new(name, bone.Name, MakeSvg(place).ToString(SaveOptions.DisableFormatting), place.Centre, bone.IsHidden));
        }

        _shapes.Clear();
    }

    private XElement MakeSvg(Rect view)
    {
        var space = _drawing.Name.Namespace;
        // Width and height equal those of the view, so one pixel is one unit of the drawing.
        // FindExtent counts on this when it turns pixels into places.
        var svg = new XElement(
            space + "svg",
            new XAttribute("viewBox", string.Create(CultureInfo.InvariantCulture, $"{view.X} {view.Y} {view.Width} {view.Height}")),
            new XAttribute("width", view.Width),
            new XAttribute("height", view.Height));
        // A '#' can be a reference such as url(#shade), which needs the definitions. A colour such
        // as #fff matches as well and merely makes the text longer.
        if (_shapes.Exists(static shape => shape.ToString().Contains('#', StringComparison.Ordinal)))
        {
            svg.Add(_drawing.Elements().Where(static child => child.Name.LocalName is "defs" or "style"));
        }

        foreach (var shape in _shapes)
        {
            svg.Add(InItsGroups(shape));
        }

        return svg;
    }

    /// <summary>Colours, lines and places that the shape gets from the groups around it.</summary>
    private XElement InItsGroups(XElement shape)
    {
        // A copy is wrapped, while the shape itself stays in the drawing, where its Parent leads
        // to the groups around it.
        var whole = new XElement(shape);
        for (var group = shape.Parent; group is not null && group != _drawing; group = group.Parent)
        {
            // Without "display" a hidden group is still drawn and measured here, so it gets its
            // parts; that it is hidden is kept in IsHidden.
            var look = group.Attributes().Where(static given => given.Name.LocalName is not ("id" or "data-pivot" or "display")).ToArray();
            // Goes from the inside out, so the outermost group ends up as the outermost wrapper
            // and transforms keep their order.
            whole = look.Length == 0 ? whole : new XElement(group.Name, look, whole);
        }

        return whole;
    }

    private static Rect? FindExtent(XElement svg)
    {
        using var picture = SvgReader.Read(svg.ToString(), out var size);
        if (picture is null)
        {
            return null;
        }

        // Only coverage matters for the extent, so one alpha byte per pixel is enough.
        using var bitmap = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y), SKColorType.Alpha8));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            canvas.DrawPicture(picture);
        }

        var pixels = bitmap.GetPixelSpan();
        // Starts reversed, so the first row with a pixel sets all four; a right of -1 at the end
        // means that nothing was drawn.
        var (left, top, right, bottom) = (bitmap.Width, bitmap.Height, -1, -1);
        for (var y = 0; y < bitmap.Height; y++)
        {
            // A row in memory can be longer than the picture is wide, so rows are found by
            // RowBytes and cut to Width.
            var row = pixels.Slice(y * bitmap.RowBytes, bitmap.Width);
            var first = row.IndexOfAnyExcept((byte)0);
            if (first >= 0)
            {
                (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept((byte)0)));
                (top, bottom) = (Math.Min(top, y), y);
            }
        }

        // Pixels count from the corner of the view. If it starts at -25 and columns 30 to 49 are
        // covered, the extent begins at 5 and is 20 wide before the edge is added.
        var view = Numbers(svg.Attribute("viewBox")?.Value);
        // One pixel more on each side keeps the soft edge.
        return right < 0 ? null : new Rect(view[0] + left, view[1] + top, right - left + 1, bottom - top + 1).Grown(1);
    }
}
