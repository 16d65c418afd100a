using System.Globalization;
using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// A text whose glyphs have been found, once and for every size. Breaking it into lines and drawing it need no shaping.
/// Measures are shares of the font size unless they say otherwise.
/// </summary>
internal sealed class ShapedText
{
    private const int FirstIdeograph = 0x2E80;

    private readonly string _text;
    private readonly List<Glyph> _glyphs = [];

    // The x at which each letter begins, had the text a single line, and the end of the last one.
    private readonly float[] _edges;

    public ShapedText(string text, Font font)
    {
        _text = RightToLeft.Arrange(Compose(text));
        _edges = new float[_text.Length + 1];
        Main = font.FindTypeface('x');
        Shape(font);

        // From the room that each letter takes to the place where it begins.
        var x = 0f;
        for (var i = 0; i < _edges.Length; i++)
        {
            (_edges[i], x) = (x, x + _edges[i]);
        }
    }

    /// <summary>Sets the lines' distance and where a letter's middle is.</summary>
    public Typeface Main { get; }

    /// <summary>Splits the text into lines that are no longer than that. A longer word stands alone, or is broken.</summary>
    public void Break(float maxWidth, bool breaksWords, List<TextLine> lines)
    {
        lines.Clear();
        var start = 0;
        var lastBreak = 0;
        for (var i = 0; i < _text.Length; i++)
        {
            if (_text[i] == '\n')
            {
                lines.Add(Line(start, i));
                start = lastBreak = i + 1;
                continue;
            }

            if (i > start && MayBreakBefore(i))
            {
                lastBreak = i;
            }

            var isTooLong = _edges[i + 1] - _edges[start] > maxWidth + 0.001f && !char.IsWhiteSpace(_text[i]);
            if (isTooLong && lastBreak > start)
            {
                lines.Add(Line(start, lastBreak));
                start = lastBreak;
            }

            if (isTooLong && breaksWords && i > start && _edges[i + 1] - _edges[start] > maxWidth && _edges[i + 1] > _edges[i])
            {
                lines.Add(Line(start, i));
                start = lastBreak = i;
            }
        }

        lines.Add(Line(start, _text.Length));
    }

    /// <summary>Distance of a letter's left edge from the beginning of its line.</summary>
    public float PlaceOf(int letter, TextLine line) => _edges[Math.Clamp(letter, 0, _text.Length)] - _edges[line.Start];

    /// <summary>Adds the glyphs of a line whose baseline begins at that place, in pixels.</summary>
    public void AddTo(SKTextBlobBuilder blob, TextLine line, Vector2 place, float size)
    {
        var first = FirstGlyphFrom(line.Start);

        while (first < _glyphs.Count && _glyphs[first].Letter < line.End)
        {
            var typeface = _glyphs[first].Typeface;
            var end = first;
            while (end < _glyphs.Count && _glyphs[end].Letter < line.End && _glyphs[end].Typeface == typeface)
            {
                end++;
            }

            using var font = typeface.At(size);
            var run = blob.AllocatePositionedRun(font, end - first);
            for (var i = first; i < end; i++)
            {
                var glyph = _glyphs[i];
                run.Glyphs[i - first] = glyph.Id;
                run.Positions[i - first] = new(
                    place.X + ((PlaceOf(glyph.Letter, line) + glyph.X) * size), place.Y + (glyph.Y * size));
            }

            first = end;
        }
    }

    /// <summary>Letters and marks that were typed apart become one letter, which fonts draw better.</summary>
    private static string Compose(string text)
    {
        try
        {
            return text.Normalize();
        }
        catch (ArgumentException)
        {
            return text; // Half a letter, from a text that was cut somewhere.
        }
    }

    private static bool IsMark(Rune letter) => Rune.GetUnicodeCategory(letter) is
        UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    private void Shape(Font font)
    {
        Typeface? typeface = null;
        var start = 0;
        var i = 0;
        while (i < _text.Length)
        {
            var letter = Rune.TryGetRuneAt(_text, i, out var rune) ? rune : Rune.ReplacementChar;
            var next = _text[i] == '\n' ? null : IsMark(letter) ? typeface : font.FindTypeface(letter.Value);
            if (next != typeface)
            {
                typeface?.Shape(_text, start, i - start, _glyphs, _edges);
                (typeface, start) = (next, i);
            }

            i += Math.Min(letter.Utf16SequenceLength, _text.Length - i);
        }

        typeface?.Shape(_text, start, _text.Length - start, _glyphs, _edges);
    }

    private int FirstGlyphFrom(int letter)
    {
        var (low, high) = (0, _glyphs.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            (low, high) = _glyphs[middle].Letter < letter ? (middle + 1, high) : (low, middle);
        }

        return low;
    }

    private bool MayBreakBefore(int i) =>
        (_text[i - 1] is ' ' or '\t' or '-' or '\u200B' && !char.IsWhiteSpace(_text[i])) ||
        _text[i] >= FirstIdeograph || _text[i - 1] >= FirstIdeograph;

    private TextLine Line(int start, int end)
    {
        while (end > start && char.IsWhiteSpace(_text[end - 1]))
        {
            end--;
        }

        return new(start, end, _edges[end] - _edges[start]);
    }
}
