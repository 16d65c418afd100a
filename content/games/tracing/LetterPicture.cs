using System.Globalization;
using System.Text;
using ContentPack.Building;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Tracing;

/// <summary>
/// What a letter is shown with: a picture, and below it the word in which it sounds so. There it has a colour, wherever it stands,
/// and looks as it is written: p in Pip, S in Sun, X in FOX.
/// </summary>
internal static class LetterPicture
{
    private const int Side = 32;
    private const float PictureSide = 23;
    private const float LargestLetters = 9;
    private const float Baseline = 30.3f;
    private const string Ink = "#2B2F5E";
    private const string Colour = "#FF5A4E";

    /// <param name="shapes">Of the picture, in a box of 32.</param>
    public static string Draw(Sources sources, string shapes, string word, char letter)
    {
        if (char.IsUpper(letter))
        {
            word = char.ToUpperInvariant(word[0]) == letter ? letter + word[1..] : word.ToUpperInvariant();
        }

        var typeface = Known<SKTypeface>.Of(Letters.FileOf(sources.Packages, "andika", "latin"), _ => Letters.Read(sources.Packages, "andika", "latin"));
        using var font = new SKFont(typeface, LargestLetters) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        font.Size *= MathF.Min(1, Side / font.MeasureText(word));
        var (x, meant, outlines) = ((Side - font.MeasureText(word)) / 2, word.IndexOf(letter, StringComparison.Ordinal), new StringBuilder());
        meant = meant < 0 ? word.IndexOf(letter, StringComparison.OrdinalIgnoreCase) : meant;
        foreach (var (place, character) in word.Index())
        {
            using var outline = font.GetTextPath($"{character}", new SKPoint(x, Baseline));
            outlines.Append(CultureInfo.InvariantCulture, $"""<path d="{outline.ToSvgPathData()}" fill="{(place == meant ? Colour : Ink)}"/>""");
            x += font.MeasureText($"{character}");
        }

        var frame = string.Create(CultureInfo.InvariantCulture, $"translate({(Side - PictureSide) / 2} -.5) scale({PictureSide / Side})");
        return $"""<svg xmlns="{SvgFile.Space}" viewBox="0 0 {Side} {Side}" width="{EmojiSet.Size}" height="{EmojiSet.Size}">""" +
            $"""<g transform="{frame}">{shapes}</g>{outlines}</svg>""";
    }
}
