using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace ContentPack.Drawings;

/// <summary>A friend in the middle of a gesture, as one drawing: each part stands as its bone does at that moment.</summary>
public static class FigurePose
{
    /// <summary>Room for arms that are raised and for jumps, on each side of the drawing.</summary>
    public const int Margin = 140;

    /// <summary>Of such a drawing of a friend.</summary>
    public const int Height = 360 + (2 * Margin);

    // So much of an arm is its hand.
    private const int HandSize = 24;

    /// <summary>Of all friends' drawings.</summary>
    public static readonly Vector2 Middle = new(160, 180);

    /// <param name="without">A part that is left out.</param>
    /// <param name="arms">Those that reach for something instead: turned as in gestures.json, and so many times as long.</param>
    public static string Draw(
        FigureDrawing figure, string gesture, double second, string? without = null, params IEnumerable<(string Name, double Turn, double Length)> arms)
    {
        var drawing = XElement.Parse(figure.Svg);
        var animation = JsonNode.Parse(figure.Animations)![gesture] ?? throw new ArgumentException($"There is no gesture \"{gesture}\".");
        foreach (var (name, turn, length) in arms)
        {
            animation["bones"]![name] = new JsonObject
            {
                ["turn"] = new JsonArray(new JsonArray(0d, turn)),
                ["scale"] = new JsonArray(new JsonArray(0d, 1d, length)),
            };
        }

        foreach (var part in drawing.Descendants().Where(static group => group.Attribute("data-pivot") is not null).ToArray())
        {
            var name = part.Attribute("id")!.Value; // Every bone has one.
            if (name == without)
            {
                part.Remove();
                continue;
            }

            if (animation["bones"]?[name] is { } bone)
            {
                Move(part, bone, second);
            }

            if (animation["slots"]?[name] is { } slot)
            {
                Show(part, slot, second);
            }
        }

        Widen(drawing);
        return drawing.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>Nothing but a hand, where it is in that moment: it lies over what it holds.</summary>
    /// <param name="palm">Its middle, counted from the shoulder.</param>
    public static string DrawHand(FigureDrawing figure, string gesture, double second, string arm, Vector2 palm)
    {
        var drawing = XElement.Parse(Draw(figure, gesture, second));
        var whole = PartOf(drawing, arm);
        var colours = drawing.Descendants().Where(static shape => shape.Name.LocalName == "defs").DescendantsAndSelf();
        var kept = whole.AncestorsAndSelf().Concat(whole.Descendants()).Concat(colours).ToHashSet();
        drawing.Descendants().Where(shape => !kept.Contains(shape)).Remove();

        var middle = PivotOf(whole) + palm;
        var shapes = whole.Elements().ToArray();
        whole.ReplaceNodes(
            new XElement(SvgFile.Space + "clipPath", new XAttribute("id", "palm"), new XElement(
                SvgFile.Space + "circle", new XAttribute("cx", middle.X), new XAttribute("cy", middle.Y), new XAttribute("r", HandSize))),
            new XElement(SvgFile.Space + "g", new XAttribute("clip-path", "url(#palm)"), shapes));
        return drawing.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>Where the gesture brings a part of the body, and all that is on it, from where it is at rest.</summary>
    /// <param name="figure">Whose part it is.</param>
    /// <param name="gesture">Is drawn, too.</param>
    /// <param name="part">One that moves.</param>
    public static Matrix3x2 Follow(FigureDrawing figure, string gesture, double second, string part)
    {
        var bones = JsonNode.Parse(figure.Animations)![gesture]?["bones"];
        var way = Matrix3x2.Identity;
        var groups = PartOf(XElement.Parse(figure.Svg), part).AncestorsAndSelf();
        foreach (var moving in groups.Where(static group => group.Attribute("data-pivot") is not null))
        {
            if (bones?[moving.Attribute("id")!.Value] is { } bone) // Every bone has one.
            {
                var pivot = PivotOf(moving);
                var (turn, move, scale) = StateOf(bone, second);
                way *= Matrix3x2.CreateScale((float)scale[0], (float)scale[1], pivot) * Matrix3x2.CreateRotation((float)(-turn * Math.PI / 180), pivot) *
                    Matrix3x2.CreateTranslation((float)move[0], (float)-move[1]);
            }
        }

        return way;
    }

    /// <summary>The point about which a part turns, in the drawing.</summary>
    public static Vector2 PivotOf(FigureDrawing figure, string part) => PivotOf(PartOf(XElement.Parse(figure.Svg), part));

    private static XElement PartOf(XElement drawing, string part) => drawing.Descendants().First(group => group.Attribute("id")?.Value == part);

    private static Vector2 PivotOf(XElement part)
    {
        var numbers = SvgFile.NumbersOf(part, "data-pivot");
        return new(numbers[0], numbers[1]);
    }

    private static void Move(XElement part, JsonNode bone, double second)
    {
        var pivot = PivotOf(part);
        var (turn, move, scale) = StateOf(bone, second);
        part.SetAttributeValue("transform", string.Join(
            ' ',
            $"translate({Write(move[0] + pivot.X)} {Write(pivot.Y - move[1])})",
            $"rotate({Write(-turn)})",
            $"scale({Write(scale[0])} {Write(scale[1])})",
            $"translate({Write(-pivot.X)} {Write(-pivot.Y)})"));
    }

    private static (double Turn, double[] Move, double[] Scale) StateOf(JsonNode bone, double second) =>
        (At(bone["turn"], second, [0])[0], At(bone["move"], second, [0, 0]), At(bone["scale"], second, [1, 1]));

    private static void Show(XElement part, JsonNode slot, double second)
    {
        if (slot["picture"]?.AsArray().LastOrDefault(key => key![0]!.GetValue<double>() <= second) is not { } key)
        {
            return;
        }

        if (key[1] is not null)
        {
            part.SetAttributeValue("display", null);
            return;
        }

        // What has its own joint on it stays: the sad mouth, where the laughing one is gone.
        foreach (var shape in part.Elements().Where(static shape => shape.Attribute("data-pivot") is null))
        {
            shape.SetAttributeValue("display", "none");
        }
    }

    /// <summary>Between two keys the values go evenly: a still picture shows no difference.</summary>
    private static double[] At(JsonNode? keys, double second, double[] rest)
    {
        if (keys is null)
        {
            return rest;
        }

        var all = keys.AsArray().Select(key => (Second: Number(key, 0), Values: rest.Select((_, i) => Number(key, i + 1)).ToArray())).ToArray();
        var next = Array.FindIndex(all, key => key.Second >= second);
        if (next <= 0)
        {
            return next == 0 ? all[0].Values : all[^1].Values;
        }

        var (from, to) = (all[next - 1], all[next]);
        var share = (second - from.Second) / (to.Second - from.Second);
        return [.. from.Values.Zip(to.Values, (one, other) => one + ((other - one) * share))];

        static double Number(JsonNode? key, int place) => key![place]!.GetValue<double>(); // A key holds nothing else.
    }

    private static void Widen(XElement drawing)
    {
        var box = SvgFile.NumbersOf(drawing, "viewBox");
        var (width, height) = (box[2] + (2 * Margin), box[3] + (2 * Margin));
        drawing.SetAttributeValue("viewBox", $"{Write(box[0] - Margin)} {Write(box[1] - Margin)} {Write(width)} {Write(height)}");
        drawing.SetAttributeValue("width", Write(width));
        drawing.SetAttributeValue("height", Write(height));
    }

    private static string Write(double number) => Math.Round(number, 3).ToString(CultureInfo.InvariantCulture);
}
