using SkiaSharp;
using Zerin.Engine;

namespace ContentPack.Games.Books;

/// <summary>The text of one page, set in lines so large that they fill the paper below the picture.</summary>
public sealed class PageText : IDisposable
{
    /// <summary>Pixels of a picture for each unit of a page.</summary>
    public const int Pixels = 2;

    /// <summary>Where the picture ends, in units.</summary>
    public const float Top = 404;

    private const float PageWidth = 380;
    private const float PageHeight = 520;
    private const float MostWidth = PageWidth - 44;
    private const int MostLines = 4;
    private const float LargestSize = 37;
    private const float SmallestSize = 17;
    private const float LineHeight = 1.3f;

    // One spread of so many may have a text that is too long for the letters of its book.
    private const int SpreadsForALongText = 4;

    // Some letters reach a little over their place.
    private const float Room = 4;

    private static readonly SKColor Ink = SKColor.Parse("#2B2F5E");

    private readonly SKFont _font;
    private readonly string[] _tokens;

    private PageText(string text, SKTypeface typeface)
    {
        _font = new SKFont(typeface) { Subpixel = true, Edging = SKFontEdging.Antialias };
        _tokens = text.Replace(" ...", "\u00A0...", StringComparison.Ordinal).Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    public List<Word> Words { get; } = [];

    /// <summary>The part of the page that its letters take, in pixels. It is empty without any.</summary>
    public SKRectI Place => Words.Count == 0 ? default : SKRectI.Ceiling(new(
        Pixels * (Words.Min(static word => word.X) - Room),
        Pixels * (Words[0].Baseline - _font.Size - Room),
        Pixels * (Words.Max(static word => word.X + word.Width) + Room),
        Pixels * (Words[^1].Baseline + (_font.Size / 2))));

    public void Draw(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = Ink, IsAntialias = true };
        foreach (var word in Words)
        {
            canvas.DrawText(word.Text, word.X, word.Baseline, SKTextAlign.Left, _font, paint);
        }
    }

    public void Dispose() => _font.Dispose();

    /// <summary>The two pages of each spread. Letters have one size in most of a book, and always on both pages.</summary>
    /// <param name="typeface">In which children learn to read.</param>
    public static PageText[][] SetBook(IReadOnlyList<string> texts, SKTypeface typeface)
    {
        PageText[][] spreads = [.. texts.Select(Divide).Select(text => new PageText[] { new(text.Left, typeface), new(text.Right, typeface) })];
        float[] sizes = [.. spreads.Select(static pages => pages.Min(static page => page.FindSize()))];
        var usual = sizes.Order().ElementAt(sizes.Length / SpreadsForALongText);
        foreach (var (pages, size) in spreads.Zip(sizes))
        {
            var number = 0;
            foreach (var page in pages)
            {
                page._font.Size = MathF.Min(size, usual);
                page.Set(page.Balance(), number);
                number = page.Words.Count(static word => word.Number >= 0);
            }
        }

        return spreads;
    }

    /// <summary>Divides a text between its two pages, at the end of a sentence that leaves both about the same.</summary>
    public static (string Left, string Right) Divide(string text)
    {
        var words = text.Split(' ');
        var best = Enumerable.Range(1, words.Length - 1)
            .Where(at => words[at - 1].TrimEnd('"') is [.., '.' or '!' or '?'] && !char.IsLower(words[at].TrimStart('"')[0]))
            .Select(at => (At: at, Difference: Math.Abs(string.Join(' ', words[..at]).Length - string.Join(' ', words[at..]).Length)))
            .OrderBy(static place => place.Difference)
            .FirstOrDefault();
        return best.At == 0 ? (text, "") : (string.Join(' ', words[..best.At]), string.Join(' ', words[best.At..]));
    }

    /// <summary>The largest in which the text has room.</summary>
    private float FindSize()
    {
        var size = LargestSize;
        while (size > SmallestSize && CountLines(size) is var lines && (lines > MostLines || lines * size * LineHeight > PageHeight - Top - 8))
        {
            size--;
        }

        return size;
    }

    private int CountLines(float size)
    {
        _font.Size = size;
        return Wrap(MostWidth).Count;
    }

    /// <summary>Lines of about the same length: no word is left alone.</summary>
    private List<List<string>> Balance()
    {
        var best = Wrap(MostWidth);
        for (var (width, count) = (MostWidth, best.Count); width > 0 && Wrap(width) is var lines && lines.Count <= count; width -= 6)
        {
            best = lines;
        }

        return best;
    }

    private List<List<string>> Wrap(float width)
    {
        var lines = new List<List<string>>();
        foreach (var token in _tokens)
        {
            if (lines.Count == 0 || WidthOf([.. lines[^1], token]) > width)
            {
                lines.Add([]);
            }

            lines[^1].Add(token);
        }

        return lines.TrueForAll(line => WidthOf(line) <= width) ? lines : [.. lines, .. Enumerable.Repeat(new List<string>(), _tokens.Length)];
    }

    private float WidthOf(List<string> line) => _font.MeasureText(string.Join(' ', line));

    private void Set(List<List<string>> lines, int number)
    {
        var height = _font.Size * LineHeight;
        var baseline = Top + ((PageHeight - Top - (lines.Count * height)) / 2) + (height * 0.74f);
        foreach (var line in lines)
        {
            var x = (PageWidth - WidthOf(line)) / 2;
            foreach (var token in line.SelectMany(static token => token.Split('\u00A0')))
            {
                var width = _font.MeasureText(token);
                var isSpoken = SpokenWord.WordsOf(token).Any();
                Words.Add(new(token, x, baseline, width, _font.Size, isSpoken ? number++ : -1));
                x += width + _font.MeasureText(" ");
            }

            baseline += height;
        }
    }

    /// <param name="Number">Which spoken word of the two pages it is; -1 for a lone "...".</param>
    public sealed record Word(string Text, float X, float Baseline, float Width, float Size, int Number);
}
