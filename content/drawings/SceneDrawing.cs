using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ContentPack.Building;
using ContentPack.Pets;

namespace ContentPack.Drawings;

/// <summary>
/// A scene: an SVG drawing in which other drawings stand by name, placed by their middle.
/// <c>&lt;emoji name="cow" at="800 610" size="290" word="cow"/&gt;</c> takes one of the package of pictures,
/// <c>&lt;art name="plant-bush" .../&gt;</c> one of our own. Both may have turn="8", flip="yes", opacity, and a color for
/// what is drawn in "currentColor". A friend or a person that does="cheer 0.3" stands as in that second of its gesture, and
/// holds what is written inside of it, placed in its own box: near="-70 1.2" and far="60" turn its arms there, and make the
/// first one 1.2 times as long. only="head" shows one part, and without="tool" all others. soft="yes" shades a flat drawing as
/// friends are, paint="D3D3D3 6A7099" gives one of its colors another one, and edge="#9AA6CC" draws a line around what would
/// vanish on a white card. <c>&lt;pet ears="bear" tail="short" coat="#B98258 ..." .../&gt;</c> is an animal that nobody has
/// adopted, with parts of pets/kinds.svg and the five colours of a coat. A word says what the thing is called; shapes drawn in
/// the scene itself can have one too, in a group with word and at.
/// </summary>
public sealed partial class SceneDrawing
{
    private const float EdgeWidth = 1.3f; // The half of it is seen.
    private const string Eye = "eye";

    // Of friends and people, as a share of their height.
    private const float EyeHeight = 0.32f;

    private readonly Sources _sources;
    private readonly string _file;
    private readonly XElement _svg;
    private int _count;

    /// <param name="isInTheWay">Asked for each drawing that stands directly in the scene, with its name, middle and width; those are left out.</param>
    public SceneDrawing(Sources sources, string file, Func<string, Vector2, float, bool>? isInTheWay = null)
    {
        (_sources, _file) = (sources, file);
        _svg = SvgFile.Read(sources.PathOf(_file));
        var box = Numbers(_svg, "viewBox", 4);
        (Width, Height) = ((int)MathF.Round(box[2]), (int)MathF.Round(box[3])); // Inkscape makes 31.999999 of 32.
        _svg.SetAttributeValue("width", Width);
        _svg.SetAttributeValue("height", Height);
        var drawings = _svg.Descendants().Where(static element => element.Name.LocalName is "emoji" or "art" or "pet");
        foreach (var drawing in drawings.OrderByDescending(IsHeld).ToArray())
        {
            if (isInTheWay is not null && drawing.Parent == _svg &&
                isInTheWay(drawing.Attribute("name")?.Value ?? "", Point(drawing, "at"), Numbers(drawing, "size", 1)[0]))
            {
                drawing.Remove();
                continue;
            }

            Insert(drawing);
        }

        foreach (var thing in _svg.Descendants().Where(static element => element.Attribute("word") is not null))
        {
            var alone = new XElement(_svg.Name, _svg.Attributes(), _svg.Elements(SvgFile.Space + "defs"), new XElement(thing));
            var face = thing.DescendantsAndSelf().FirstOrDefault(static part => part.Attribute(Eye) is not null);
            Things.Add(new Thing(thing.Attribute("word")!.Value, Point(thing, "at"), alone, face is null ? null : Point(face, Eye))); // Only such are taken.
        }
    }

    public int Width { get; }
    public int Height { get; }
    public List<Thing> Things { get; } = [];

    /// <summary>Drawings that have a name of their own, or say what they show, and a word that the child hears.</summary>
    public List<(string Drawing, string Word)> Called { get; } = [];

    /// <summary>Everything there is to see.</summary>
    public string Whole => Text(_svg);

    /// <summary>Everything without the frame, to be put into another drawing.</summary>
    public string Shapes => string.Concat(_svg.Elements().Select(Text));

    /// <summary>The scene from which the named things have been taken away.</summary>
    public string Ground
    {
        get
        {
            var ground = new XElement(_svg);
            ground.Descendants().Where(static element => element.Attribute("word") is not null).Remove();
            return Text(ground);
        }
    }

    /// <summary>Everything but one of the things.</summary>
    public string Without(int thing)
    {
        var others = new XElement(_svg);
        others.Descendants().Where(static element => element.Attribute("word") is not null).ElementAt(thing).Remove();
        return Text(others);
    }

    public static string Text(XElement svg) => svg.ToString(SaveOptions.DisableFormatting);

    private void Insert(XElement place)
    {
        var name = place.Attribute("name")?.Value ?? (place.Name.LocalName == "pet" ? "" : throw Mistake(place, "needs a name"));
        var (shapes, width, height) = place.Name.LocalName switch
        {
            "emoji" => ReadEmoji(name, place),
            "pet" => ReadPet(place),
            _ => ReadArt(name, place),
        };
        var middle = Numbers(place, "at", 2);
        var scale = Numbers(place, "size", 1)[0] / width;
        var turn = place.Attribute("turn")?.Value ?? "0";
        var across = place.Attribute("flip")?.Value == "yes" ? -scale : scale;
        shapes.SetAttributeValue("transform", string.Create(
            CultureInfo.InvariantCulture,
            $"translate({middle[0]} {middle[1]}) rotate({turn}) scale({across} {scale}) translate({-width / 2} {-height / 2})"));
        shapes.SetAttributeValue("opacity", place.Attribute("opacity")?.Value);
        shapes.SetAttributeValue("color", place.Attribute("color")?.Value);
        if (place.Attribute("edge")?.Value is { } edge)
        {
            place.AddBeforeSelf(EdgeOf(shapes, edge, EdgeWidth / scale));
        }

        if (EyeOf(place, name, width, height) is { } eye && place.AncestorsAndSelf().Any(static part => part.Attribute("word") is not null))
        {
            var fromMiddle = (eye - (new Vector2(width, height) / 2)) * new Vector2(across, scale);
            var way = Vector2.Transform(fromMiddle, Matrix3x2.CreateRotation(float.Parse(turn, CultureInfo.InvariantCulture) * MathF.PI / 180));
            shapes.SetAttributeValue(Eye, string.Create(CultureInfo.InvariantCulture, $"{middle[0] + way.X:0} {middle[1] + way.Y:0}"));
        }

        if (place.Attribute("word")?.Value is { } word)
        {
            shapes.SetAttributeValue("word", word);
            Called.Add((place.Attribute("data-shows")?.Value ?? name, word));
        }

        shapes.SetAttributeValue("at", place.Attribute("at")?.Value);
        place.ReplaceWith(shapes);
    }

    /// <summary>The same once more, wider all around and in one color, to lie below.</summary>
    private static XElement EdgeOf(XElement shapes, string colour, float width)
    {
        var edge = new XElement(
            SvgFile.Space + "g",
            new XAttribute("stroke", colour),
            new XAttribute("stroke-width", width),
            new XAttribute("stroke-linejoin", "round"),
            new XElement(shapes));
        foreach (var shape in edge.Elements().DescendantsAndSelf())
        {
            shape.SetAttributeValue("opacity", null);
            if (shape.Attribute("fill") is { Value: not "none" })
            {
                shape.SetAttributeValue("fill", colour);
            }

            if (shape.Attribute("stroke") is { Value: not "none" })
            {
                var own = float.Parse(shape.Attribute("stroke-width")?.Value ?? "1", CultureInfo.InvariantCulture);
                shape.SetAttributeValue("stroke", colour);
                shape.SetAttributeValue("stroke-width", own + width);
            }
        }

        return edge;
    }

    private Vector2? EyeOf(XElement place, string name, float width, float height)
    {
        if (place.Name.LocalName == "emoji")
        {
            return _sources.Emoji.FindEye(name) is { } eye ? new(eye.X, eye.Y) : null;
        }

        return place.Attribute("does") is null ? null : new(width / 2, height * EyeHeight);
    }

    private (XElement Shapes, float Width, float Height) ReadEmoji(string name, XElement place)
    {
        // A picture of our own may be that of the package, in other colors.
        var isItself = _file == $"pictures/{name}.svg";
        var shapes = isItself
            ? _sources.Emoji.PackageShapesOf(name, $"content/{_file}", "emoji")
            : _sources.Emoji.ShapesOf(name, $"content/{_file}", "emoji");
        foreach (var colours in (place.Attribute("paint")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Chunk(2))
        {
            shapes = shapes.Replace($"#{colours[0]}", $"#{colours[^1]}", StringComparison.OrdinalIgnoreCase);
        }

        return (WithOwnNames($"""<g xmlns="{SvgFile.Space}">{shapes}</g>"""), 32, 32);
    }

    private (XElement Shapes, float Width, float Height) ReadArt(string name, XElement place)
    {
        var art = _sources.People.Knows(name) ? XElement.Parse(_sources.People.Draw(name)) : SvgFile.Read(FindArt(name));
        var box = Numbers(art, "viewBox", 4);
        if (place.Attribute("does")?.Value.Split(' ') is [var gesture, var second])
        {
            var figure = _sources.FigureOf(name);
            art = XElement.Parse(FigurePose.Draw(figure, gesture, double.Parse(second, CultureInfo.InvariantCulture), arms: ArmsOf(place)));
            PutIntoHands(art, place.Elements());
        }

        if (place.Attribute("without")?.Value is { } without)
        {
            art.Descendants().Where(part => part.Attribute("id")?.Value == without).Remove();
        }

        var parts = place.Attribute("only")?.Value is { } only
            ? art.Descendants().Where(part => part.Name.LocalName == "defs" || part.Attribute("id")?.Value == only)
            : art.Elements();
        var group = new XElement(SvgFile.Space + "g", parts);
        var shapes = place.Attribute("soft")?.Value == "yes"
            ? $"""<g xmlns="{SvgFile.Space}">{FriendsHand.Shade(string.Concat(group.Elements().Select(Text)), box[2], box[3])}</g>"""
            : Text(group);
        return (WithOwnNames(shapes), box[2], box[3]);
    }

    private IEnumerable<(string Name, double Turn, double Length)> ArmsOf(XElement place) =>
        from side in new[] { "near", "far" }
        let words = place.Attribute(side)?.Value.Split(' ')
        where words is not null
        let numbers = Numbers(place, side, words.Length)
        select ($"arm-{side}", (double)numbers[0], numbers.Length > 1 ? numbers[1] : 1d);

    /// <summary>It is drawn before its holder, who then takes it along.</summary>
    private static bool IsHeld(XElement thing) => thing.Parent is { Name.LocalName: "art" };

    /// <summary>In front of the body, and behind both arms.</summary>
    private static void PutIntoHands(XElement figure, IEnumerable<XElement> things)
    {
        if (things.Any())
        {
            var arms = figure.Descendants().Where(static part => part.Attribute("id")?.Value is "arm-near" or "arm-far").Reverse().ToArray();
            var body = arms[0].Parent!; // Whoever moves has arms, and they belong to the body.
            arms.Remove();
            body.Add(things, arms);
        }
    }

    private string FindArt(string name) =>
        new[] { "art", "figures", "books/art", "colouring/things" }.Select(folder => _sources.PathOf($"{folder}/{name}.svg")).FirstOrDefault(File.Exists) ??
        throw new SourceException(
            $"content/{_file}",
            $"art \"{name}\"",
            "there is no such drawing in content/art, content/figures, content/books/art or content/colouring/things, and nobody in content/people/people.yaml");

    private (XElement Shapes, float Width, float Height) ReadPet(XElement place)
    {
        var colours = place.Attribute("coat")?.Value.Split(' ') is [var light, var dark, var shade, var muzzle, var innerEar]
            ? new Coat("", light, dark, shade, muzzle, innerEar)
            : throw Mistake(place, "needs a coat of five colours");
        var kind = new PetKind("", 0, [colours], place.Attribute("ears")?.Value, place.Attribute("tail")?.Value, place.Attribute("mane")?.Value);
        var pet = XElement.Parse(new PetDrawing(_sources, kind).Paint(colours));
        pet.Descendants().Where(static part => part.Attribute("display")?.Value == "none" || part.Attribute("id")?.Value == "collar").Remove();
        var box = Numbers(pet, "viewBox", 4);
        return (WithOwnNames(Text(new XElement(SvgFile.Space + "g", pet.Elements()))), box[2], box[3]);
    }

    /// <summary>Two drawings in one scene may have colours of the same name.</summary>
    private XElement WithOwnNames(string group)
    {
        var own = $"own{++_count}-";
        return XElement.Parse(Reference().Replace(group, match => match.Value + own));
    }

    private Vector2 Point(XElement element, string attribute)
    {
        var numbers = Numbers(element, attribute, 2);
        return new(numbers[0], numbers[1]);
    }

    private float[] Numbers(XElement element, string attribute, int count)
    {
        var words = (element.Attribute(attribute)?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = words.Select(static word => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : float.NaN).ToArray();
        return numbers.Length == count && !numbers.Any(float.IsNaN)
            ? numbers
            : throw Mistake(element, $"needs {attribute} with {count} numbers");
    }

    private SourceException Mistake(XElement element, string rule) =>
        new($"content/{_file}", $"{element.Name.LocalName} \"{element.Attribute("name")?.Value}\"", rule);

    [GeneratedRegex("""(?<= id="|url\(#|href="#)""")]
    private static partial Regex Reference();
}
