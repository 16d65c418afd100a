using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ContentPack.Building;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Stage;

/// <summary>
/// How a thing looks: a drawing of this folder, of the books, of the words or of the package, perhaps in another color or
/// with bites taken out of it.
/// </summary>
/// <param name="Name">Of the drawing.</param>
/// <param name="File">In the pack.</param>
internal sealed partial record StageLook(string Name, string File, string? Color = null)
{
    /// <summary>The longer side of every drawing.</summary>
    public const float Side = 128;

    public const int Bites = 3;

    private const string Bright = "bright";
    private const string Pale = "pale";
    private const string Black = "black";

    private static readonly string[] Folders = ["stage", "books/art"];

    // The package's animals and cars look to the left, but for these.
    private static readonly HashSet<string> LookingRight = ["hiking-boot", "running-shoe", "sailboat", "rocket", "bike-with-pedals"];

    private static readonly Dictionary<string, string> Colors = new()
    {
        ["red"] = "#F0323C",
        ["yellow"] = "#FFC918",
        ["blue"] = "#1F8FF0",
        ["green"] = "#2FBF5F",
        ["white"] = "#FFFFFF",
        ["purple"] = "#8F4FE0",
        ["pink"] = "#FF7FB6",
        [Black] = "#282833",
        ["brown"] = "#96582F",
        ["gray"] = "#9AA0AE",
        ["orange"] = "#FF8A1F",
        // Still to be painted.
        [Pale] = "#E9ECF4",
    };

    // By the drawings' hashes. A builder that stays awake asks again and again.
    private static readonly ConcurrentDictionary<string, float> Belows = [];

    /// <summary>How high its shape reaches in the middle, as a share of its longer side: there something else can stand.</summary>
    public required Lazy<float> Top { get; init; }

    /// <summary>By how many pixels it was lowered to stand on the ground: what is worn, or spins, has its middle higher.</summary>
    public required Lazy<float> Sunk { get; init; }

    /// <summary>Those that a child could name.</summary>
    public required Lazy<IReadOnlySet<string>> Colours { get; init; }

    public bool LooksLeft => !LookingRight.Contains(Name);

    /// <summary>"bright" gives back the drawing's own colors.</summary>
    public static bool IsColor(string word) => word == Bright || Colors.ContainsKey(word);

    /// <param name="sources">Where the drawing is looked for.</param>
    /// <param name="name">The drawing's.</param>
    /// <param name="color">One of <see cref="Colors"/>: everything in it becomes lighter and darker shades of that.</param>
    /// <param name="bites">How many are missing.</param>
    /// <param name="file">The source that asks for it, as mistakes name it, and the entry in there.</param>
    public static string Draw(Sources sources, string name, string? color, int bites, string file, string entry)
    {
        var own = Folders.Select(folder => $"{folder}/{name}.svg").FirstOrDefault(path => System.IO.File.Exists(Path.Combine(sources.Folder, path)));
        var svg = own is not null ? new SceneDrawing(sources, own).Whole : sources.Emoji.DrawingOf(name, file, entry);
        if (color is not (null or Bright))
        {
            svg = Paint().Replace(svg, match => match.Value[0] == '<' ? match.Value : Shade(match.Value, Colors[color]));
        }

        var below = FindBelow(svg);
        return Stand(bites > 0 || own is not null ? Fit(svg, bites) : svg, below);
    }

    public static string StandOnGround(string svg) => Stand(svg, FindBelow(svg));

    /// <summary>A shape as light or dark against the color as it was before.</summary>
    private static string Shade(string paint, string color)
    {
        var channels = Channels(paint).ToArray();
        var (light, most) = (channels.Zip([0.3f, 0.59f, 0.11f], static (channel, weight) => channel * weight).Sum(), channels.Max());
        // Strong colors become the new one, however light they look; gray ones its tones.
        var isStrong = most > 0 && (most - channels.Min()) / most > 0.35f && color != Colors[Pale];
        var share = ((isStrong ? most : light) - (isStrong ? 0.9f : 0.62f)) * (color == Colors[Black] ? 0.3f : 0.8f);
        var mixed = Channels(color).Select(channel => share > 0 ? float.Lerp(channel, 1, share) : float.Lerp(channel, 0.1f, -share));
        return "#" + string.Concat(mixed.Select(static channel => ((int)(channel * 255)).ToString("X2", CultureInfo.InvariantCulture)));
    }

    private static IEnumerable<float> Channels(string hex)
    {
        var full = hex.Length == 4 ? string.Concat(hex[1..].Select(static digit => $"{digit}{digit}")) : hex[1..];
        return full.Chunk(2).Take(3).Select(static pair => int.Parse(pair, NumberStyles.HexNumber, CultureInfo.InvariantCulture) / 255f);
    }

    public static float FindTop(string svg)
    {
        using var pixels = DrawSmall(svg, out var width, out var height);
        var first = Enumerable.Range(0, pixels.Height).FirstOrDefault(y => IsSolid(pixels, (int)(width / 2), y));
        return (height - first) / MathF.Max(width, height);
    }

    public static float FindSunk(string svg)
    {
        var box = SvgFile.NumbersOf(XElement.Parse(svg), "viewBox");
        return -box[1] * SvgFile.SizeOf(svg).Height / box[3];
    }

    /// <summary>How much is empty below its shape, as a share of its height.</summary>
    private static float FindBelow(string svg) => Belows.GetOrAdd(Product.HashOf(svg), _ =>
    {
        using var pixels = DrawSmall(svg, out var width, out var height);
        var last = Enumerable.Range(0, (int)height).LastOrDefault(y => Enumerable.Range(0, (int)width).Any(x => IsSolid(pixels, x, y)), (int)height - 1);
        // The last row may be cut: what reaches it stands on the edge.
        return last + 1 >= (int)height ? 0 : 1 - ((last + 1) / height);
    });

    /// <summary>With its foot on the lower edge, where its shadow lies.</summary>
    private static string Stand(string svg, float below) => Box().Replace(svg, box =>
    {
        var top = -below * float.Parse(box.Groups[2].Value, CultureInfo.InvariantCulture);
        return string.Create(CultureInfo.InvariantCulture, $"viewBox=\"0 {top:0.##} {box.Groups[1]} {box.Groups[2]}\"");
    }, 1);

    private static SKBitmap DrawSmall(string svg, out float width, out float height)
    {
        const int Side = 64;
        using var picture = Raster.Read(svg);
        var pixels = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(pixels);
        var scale = Side / MathF.Max(picture.CullRect.Width, picture.CullRect.Height);
        (width, height) = (picture.CullRect.Width * scale, picture.CullRect.Height * scale);
        canvas.Clear();
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        return pixels;
    }

    private static bool IsSolid(SKBitmap pixels, int x, int y) => pixels.GetPixel(x, y).Alpha > 128;

    /// <summary>In the size of all others, and without what was bitten off.</summary>
    private static string Fit(string svg, int bites)
    {
        var box = SvgFile.NumbersOf(XElement.Parse(svg), "viewBox");
        var (width, height) = (box[2], box[3]);
        var scale = Side / MathF.Max(width, height);
        var start = svg.IndexOf('>', StringComparison.Ordinal) + 1;
        var shapes = svg[start..svg.LastIndexOf("</svg>", StringComparison.Ordinal)];
        var left = bites == 0 ? $"<g>{shapes}</g>" : Bite(shapes, bites, box);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"""<svg xmlns="{SvgFile.Space}" viewBox="{box[0]} {box[1]} {width} {height}" width="{width * scale}" height="{height * scale}">{left}</svg>""");
    }

    private static string Bite(string shapes, int bites, float[] box)
    {
        var (x, y, width, height) = (box[0], box[1], box[2], box[3]);
        // Each from another side.
        (float X, float Y)[] places = [(0.86f, 0.24f), (0.2f, 0.4f), (0.72f, 0.78f)];
        var holes = string.Concat(places.Take(bites).Select(place => string.Create(
            CultureInfo.InvariantCulture, $"""<circle cx="{x + (place.X * width)}" cy="{y + (place.Y * height)}" r="{width * 0.27f}"/>""")));
        var frame = string.Create(CultureInfo.InvariantCulture, $"x=\"{x}\" y=\"{y}\" width=\"{width}\" height=\"{height}\"");
        return $"""<mask id="bites" maskUnits="userSpaceOnUse" {frame}><rect {frame} fill="#fff"/>{holes}</mask><g mask="url(#bites)">{shapes}</g>""";
    }

    // But for faces.
    [GeneratedRegex("<g class=\"face\".*?</g>|#[0-9a-fA-F]{6}\\b|#[0-9a-fA-F]{3}\\b")]
    private static partial Regex Paint();

    [GeneratedRegex("viewBox=\"0 0 ([0-9.]+) ([0-9.]+)\"")]
    private static partial Regex Box();
}
