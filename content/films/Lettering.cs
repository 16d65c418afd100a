using System.Globalization;
using ContentPack.Building;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Films;

/// <summary>Words as a drawing: their outlines, one line below another. It stands on the foot of the last one.</summary>
internal sealed class Lettering(NodePackages packages)
{
    private const float LineHeight = 1.16f;

    // Below the line, for the tails of letters.
    private const float Tail = 0.3f;

    private readonly SKTypeface[] _typefaces = [.. ((string[])["latin", "latin-ext", "vietnamese"]).Select(group => Letters.Read(packages, "baloo-2", group))];

    /// <param name="width">Where a new line begins, in pixels.</param>
    /// <param name="shadow">How far below them their soft shadow lies.</param>
    public string Draw(string text, float size, string colour, float width, float shadow = 0)
    {
        var fonts = _typefaces.Select(typeface => new SKFont(typeface, size) { Subpixel = true }).ToArray();
        var lines = Wrap(text, width, line => line.Sum(letter => FontOf(letter).MeasureText($"{letter}")));
        using var outlines = new SKPathBuilder();
        for (var i = 0; i < lines.Count; i++)
        {
            var x = (width - lines[i].Width) / 2;
            foreach (var letter in lines[i].Text)
            {
                using var shape = FontOf(letter).GetTextPath($"{letter}", new SKPoint(x, size * (1 + (i * LineHeight))));
                outlines.AddPath(shape);
                x += FontOf(letter).MeasureText($"{letter}");
            }
        }

        foreach (var font in fonts)
        {
            font.Dispose();
        }

        using var outline = outlines.Detach();
        var (path, height) = (outline.ToSvgPathData(), size * (1 + ((lines.Count - 1) * LineHeight) + Tail));
        var below = shadow > 0 ? $"""<path d="{path}" fill="#2B2F5E" fill-opacity=".16" transform="translate(0 {Number(shadow)})"/>""" : "";
        var (w, h) = (Number(width), Number(height));
        return $"""<svg xmlns="{SvgFile.Space}" width="{w}" height="{h}" viewBox="0 0 {w} {h}">{below}<path d="{path}" fill="{colour}"/></svg>""";

        SKFont FontOf(char letter) => fonts.FirstOrDefault(font => font.ContainsGlyph(letter)) ?? fonts[0];
    }

    private static List<(string Text, float Width)> Wrap(string text, float width, Func<string, float> measure)
    {
        var lines = new List<(string Text, float Width)>();
        foreach (var word in text.Split(' '))
        {
            var longer = lines is [.., var last] ? $"{last.Text} {word}" : word;
            if (lines.Count > 0 && measure(longer) <= width)
            {
                lines[^1] = (longer, measure(longer));
            }
            else
            {
                lines.Add((word, measure(word)));
            }
        }

        return lines;
    }

    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}
