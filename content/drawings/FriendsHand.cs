using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using ContentPack.Building;
using ContentPack.Reading;
using SkiaSharp;

namespace ContentPack.Drawings;

/// <summary>
/// Draws animals as the friends are drawn beside whom they play: soft colours with the light from above, and a face with
/// the friends' eyes, cheeks and smile. pictures/faces.yaml says who has which face.
/// </summary>
public sealed partial class FriendsHand(Sources sources)
{
    private const string File = "pictures/faces.yaml";
    private const string Own = "own";
    private const string Brush = "paint";
    private const string Ink = "#321B41";
    private const string Lips = "#5A1F4A";

    // Mouths, from corner to corner one unit wide.
    private const string Smile = "M-.5 0Q0 .56 .5 0";
    private const string Laugh = "M-.5 0C-.2 .1 .2 .1 .5 0C.5 .42 .28 .68 0 .68S-.5 .42 -.5 0Z";
    private const string Tongue = "M-.3 .5C-.16 .3 .16 .3 .3 .5C.2 .62 .1 .68 0 .68S-.2 .62 -.3 .5Z";
    private const string Grin = "M-.5 0C-.2 .08 .2 .08 .5 0C.46 .34 .26 .5 0 .5S-.46 .34 -.5 0Z";
    private const string Teeth = "M-.46 .01L-.34 .2L-.23 .05L-.11 .24L0 .06L.11 .24L.23 .05L.34 .2L.46 .01C.2 .08 -.2 .08 -.46 .01Z";

    // What is darker is ink: eyes, noses, stripes.
    private const int Dark = 77;

    private readonly IReadOnlyDictionary<string, string> _faces = new EntryReader(File, new Dictionary<Type, IDictionary>())
        .Read<IReadOnlyDictionary<string, string>>(EntryReader.Parse(File, System.IO.File.ReadAllText(sources.PathOf(File))));

    /// <summary>Whether somebody is drawn there, and no thing.</summary>
    public bool Knows(string name) => _faces.ContainsKey(name);

    /// <summary>The place and the size of its first eye, in a box of 32: there it wears glasses, and its hat a little higher.</summary>
    public (float X, float Y, float Size) EyeOf(string name) =>
        FindEye(name) ?? throw new SourceException($"content/{File}", name, "it has no eye there, and can wear nothing");

    /// <summary>The same, or null for those whose eyes belong to their drawing.</summary>
    public (float X, float Y, float Size)? FindEye(string name)
    {
        var eye = Parts(_faces.GetValueOrDefault(name, "")).FirstOrDefault(static part => part is ["eye" or "ball", _, _, _]);
        return eye is null ? null : (Number(eye[1]), Number(eye[2]), Number(eye[3]));

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }

    /// <summary>The shapes of a drawing, 32 wide and high; things stay as they are.</summary>
    public string Draw(string name, string shapes) => _faces.TryGetValue(name, out var face) && face != Own
        ? Shade(Paint(face, shapes), 32, 32) + Face(name, face)
        : shapes;

    /// <summary>Each colour becomes lighter towards the top and a little deeper towards the ground.</summary>
    public static string Shade(string shapes, float width, float height)
    {
        var colours = new SortedSet<string>(StringComparer.Ordinal);
        var shaded = Fill().Replace(shapes, match =>
        {
            var colour = SKColor.Parse(match.Groups[2].Value);
            if (Math.Max(colour.Red, Math.Max(colour.Green, colour.Blue)) < Dark)
            {
                return $"{match.Groups[1]}=\"{Ink}\"";
            }

            var name = $"{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";
            colours.Add(name);
            return $"{match.Groups[1]}=\"url(#soft-{name})\"";
        });
        var direction = Text($"x1=\"{width * 0.4f}\" y1=\"{height * 0.06f}\" x2=\"{width * 0.6f}\" y2=\"{height * 0.94f}\"");
        var light = string.Concat(colours.Select(name =>
            $"""<linearGradient id="soft-{name}" gradientUnits="userSpaceOnUse" {direction}>""" +
            $"""<stop offset="0" stop-color="{Lighter(name)}"/><stop offset="1" stop-color="{Deeper(name)}"/></linearGradient>"""));
        return $"<defs>{light}</defs>{shaded}";
    }

    private static string Paint(string face, string shapes) => Parts(face).Where(static part => part is [Brush, _, _])
        .Aggregate(shapes, static (shapes, part) => shapes.Replace($"#{part[1]}", $"#{part[2]}", StringComparison.OrdinalIgnoreCase));

    /// <summary>Each in its words: "eye 20 13 2" has four.</summary>
    private static IEnumerable<string[]> Parts(string face) =>
        face.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(static part => part.Split(' '));

    private static string Lighter(string colour)
    {
        var own = SKColor.Parse(colour);
        return Write(new SKColor(Lift(own.Red), Lift(own.Green), Lift(own.Blue)));

        static byte Lift(byte channel) => (byte)(channel + ((255 - channel) * 0.3f));
    }

    private static string Deeper(string colour)
    {
        SKColor.Parse(colour).ToHsl(out var hue, out var strength, out var light);
        return light > 93 ? "#E3E6F5" : Write(SKColor.FromHsl(hue, Math.Min(100, strength * 1.08f), light * 0.93f));
    }

    private static string Write(SKColor colour) => $"#{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";

    /// <summary>In a group of its own: who is dipped into paint keeps its eyes.</summary>
    private static string Face(string name, string face)
    {
        var parts = Parts(face).Where(static part => !part[0].StartsWith(Brush, StringComparison.Ordinal));
        return $"<g class=\"face\">{string.Concat(parts.Select(part => Part(name, part)))}</g>";
    }

    private static string Part(string name, string[] words)
    {
        var numbers = words.Skip(1).Select(static word => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : float.NaN).ToArray();
        return numbers.Any(float.IsNaN) ? throw Mistake() : (words[0], numbers) switch
        {
            ("shade", []) => "",
            ("eye", [var x, var y, var size]) => Eye(x, y, size),
            ("ball", [var x, var y, var size]) => Light(x, y, size) + Eye(x - (size * 0.1f), y + (size * 0.08f), size * 0.66f),
            ("light", [var x, var y, var size]) => Light(x, y, size),
            ("cheek", [var x, var y, var size]) => Text($"""<ellipse cx="{x}" cy="{y}" rx="{size}" ry="{size * 0.7f}" fill="#FF8F8A" fill-opacity=".7"/>"""),
            ("smile", [var x, var y, var width, .. var turn]) => Text(
                $"""<path {Place(x, y, width, turn)} d="{Smile}" fill="none" stroke="{Lips}" stroke-width="{Math.Min(0.24f, 0.62f / width)}" stroke-linecap="round"/>"""),
            ("laugh", [var x, var y, var width, .. var turn]) =>
                $"""<path {Place(x, y, width, turn)} d="{Laugh}" fill="{Lips}"/>""" +
                $"""<path {Place(x, y, width, turn)} d="{Tongue}" fill="#FF7D72"/>""",
            ("teeth", [var x, var y, var width, .. var turn]) =>
                $"""<g {Place(x, y, width, turn)}><path d="{Grin}" fill="{Lips}"/><path d="{Teeth}" fill="#fff"/></g>""",
            _ => throw Mistake(),
        };

        SourceException Mistake() => new($"content/{File}", name, $"\"{string.Join(' ', words)}\" is no part of a face; the first lines of the file show them");
    }

    private static string Eye(float x, float y, float size) =>
        Text($"""<ellipse cx="{x}" cy="{y}" rx="{size * 0.8f}" ry="{size}" fill="{Ink}"/>""") + Light(x - (size * 0.26f), y - (size * 0.42f), size * 0.34f);

    private static string Light(float x, float y, float size) => Text($"""<circle cx="{x}" cy="{y}" r="{size}" fill="#fff"/>""");

    private static string Place(float x, float y, float width, float[] turn) =>
        Text($"transform=\"translate({x} {y}) rotate({turn.ElementAtOrDefault(0)}) scale({width})\"");

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    [GeneratedRegex("(fill|stroke)=\"(#[0-9a-fA-F]{3}|#[0-9a-fA-F]{6})\"")]
    private static partial Regex Fill();
}
