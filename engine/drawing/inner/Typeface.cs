using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;
using Shaper = HarfBuzzSharp.Font;

namespace Zerin.Engine;

/// <summary>One font file: finds the glyphs of a text and their places.</summary>
internal sealed class Typeface : IDisposable
{
    private const int Scale = 1 << 14;

    // Beginning readers know no letters that are melted into one, and a caret can't stand inside them.
    private static readonly Feature[] Features = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0)];

    private readonly SKTypeface _skia;
    private readonly SKFont _font;
    private readonly Face _face;
    private readonly Shaper _shaper;

    public Typeface(SKTypeface skia)
    {
        _skia = skia;

        // Table by table, because the file itself may be packed (WOFF).
        _face = new Face(ReadTable) { UnitsPerEm = skia.UnitsPerEm, Index = 0 };
        _shaper = new Shaper(_face);
        _shaper.SetScale(Scale, Scale);
        _shaper.SetFunctionsOpenType();
        _font = At(1);
        var metrics = _font.Metrics;
        CapHeight = metrics.CapHeight > 0 ? metrics.CapHeight : metrics.Ascent < 0 ? -metrics.Ascent * 0.7f : 0.7f; // The last one has no letters.
    }

    public string Name => _skia.FamilyName;

    /// <summary>Height of its capital letters as a share of the font size.</summary>
    public float CapHeight { get; }

    public bool Has(int letter) => _font.ContainsGlyph(letter);

    /// <summary>A new font of that size in pixels, which is the caller's to dispose.</summary>
    public SKFont At(float size) =>
        // Without hinting a text keeps its proportions however large the window is, and without snapping it doesn't
        // tremble while it moves.
        new(_skia, size) { Subpixel = true, BaselineSnap = false, LinearMetrics = true, Hinting = SKFontHinting.None };

    /// <summary>Adds the glyphs of a part of the text, and to each letter the room that it takes.</summary>
    public void Shape(string text, int start, int length, List<Glyph> glyphs, Span<float> advances)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(text, start, length);
        buffer.GuessSegmentProperties();
        buffer.Direction = Direction.LeftToRight;
        _shaper.Shape(buffer, Features);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            var letter = (int)infos[i].Cluster;
            glyphs.Add(new(
                this, (ushort)infos[i].Codepoint, letter,
                advances[letter] + (places[i].XOffset / (float)Scale), -places[i].YOffset / (float)Scale));
            advances[letter] += places[i].XAdvance / (float)Scale;
        }
    }

    public void Dispose()
    {
        _font.Dispose();
        _shaper.Dispose();
        _face.Dispose();
        _skia.Dispose();
    }

    private Blob? ReadTable(Face face, Tag tag)
    {
        if (!_skia.TryGetTableData(tag, out var table))
        {
            return null;
        }

        var memory = Marshal.AllocHGlobal(table.Length);
        Marshal.Copy(table, 0, memory, table.Length);
        return new Blob(memory, table.Length, MemoryMode.ReadOnly, () => Marshal.FreeHGlobal(memory));
    }
}
