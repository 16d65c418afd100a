using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// A text laid into its box. It is shaped again only for another text or font, and laid again only for another style.
/// Places count in pixels from the upper left corner of the box downwards.
/// </summary>
internal sealed class TextBlock : IInk, IDisposable
{
    private const float SmallestShare = 0.1f;
    private const int ShrinkingTries = 8;
    private const int EveningTries = 8;
    private const float LargestPictures = 200;

    private readonly List<TextLine> _lines = [];
    private readonly List<TextLine> _measured = [];
    private TextStyle _style;
    private ShapedText? _shaped;
    private SKTextBlob? _glyphs;
    private float _size;

    /// <summary>What the lines take up.</summary>
    public Rect Place { get; private set; }

    public int Version { get; private set; }

    public SKRect DrawnArea => _glyphs?.Bounds ?? default;

    /// <summary>Where the first line stands.</summary>
    public float FirstBaseline => Baseline(0);

    /// <summary>How high the line at a caret is.</summary>
    public float CaretHeight => _size;

    public void Lay(in TextStyle style)
    {
        if (_shaped is not null && style == _style)
        {
            return;
        }

        Shape(style);
        _style = style;
        _size = style.Size * (style is { ShrinksToFit: true, Box: { } room } ? FindShare(room) : 1);
        _shaped!.Break(RoomFor(_size), breaksWords: true, _lines); // Made by Shape.
        if (style.Align == TextAlign.Centre && _lines.Count > 1)
        {
            EvenOut();
        }

        Place = FindPlace();
        BuildGlyphs();
    }

    /// <summary>Size that the text needs when no line is longer than that.</summary>
    public Vector2 Measure(in TextStyle style, float maxWidth)
    {
        Shape(style);
        _shaped!.Break(maxWidth / style.Size, breaksWords: true, _measured); // Made by Shape.
        return new Vector2(Widest(_measured), _measured.Count * style.LineSpacing) * style.Size;
    }

    public void Draw(SKCanvas canvas, SKColor tint, float share)
    {
        if (_glyphs is not null)
        {
            var paint = Game.Current.Single<TextInk>().Paint;
            paint.Color = tint;
            canvas.DrawText(_glyphs, 0, 0, paint);
        }
    }

    /// <summary>Of letters up to that size Skia keeps pictures; larger ones are shapes.</summary>
    public bool CanBeDivided(in Matrix3x2 place) => _size * MathF.Max(new Vector2(place.M11, place.M12).Length(), new Vector2(place.M21, place.M22).Length()) < LargestPictures;

    /// <summary>The middle of the left edge of a letter; after the last one the end of the text.</summary>
    public Vector2 PlaceOf(int letter)
    {
        if (_shaped is null)
        {
            return default;
        }

        var row = _lines.Count - 1;
        while (row > 0 && _lines[row].Start > letter)
        {
            row--;
        }

        return new(Left(_lines[row]) + (_shaped.PlaceOf(letter, _lines[row]) * _size), Baseline(row) - (_shaped.Main.CapHeight * _size / 2));
    }

    /// <summary>The letter whose left edge is nearest, in the nearest line.</summary>
    public int LetterAt(Vector2 place) => Enumerable.Range(0, _style.Text.Length + 1)
        .MinBy(letter => (MathF.Abs(PlaceOf(letter).Y - place.Y), MathF.Abs(PlaceOf(letter).X - place.X)));

    public void Dispose()
    {
        _glyphs?.Dispose();
        _glyphs = null;
        _shaped = null;
    }

    private static float Widest(List<TextLine> lines)
    {
        var widest = 0f;
        foreach (var line in lines)
        {
            widest = MathF.Max(widest, line.Width);
        }

        return widest;
    }

    private void Shape(in TextStyle style)
    {
        if (_shaped is null || _style.Text != style.Text || _style.Font != style.Font)
        {
            _shaped = new ShapedText(style.Text, style.Font);
            _style = new(style.Text, style.Font, 0); // The lines are still those of the text before.
        }
    }

    private float RoomFor(float size) => _style is { Wraps: true, Box: { } box } ? box.X / size : float.PositiveInfinity;

    /// <summary>The largest share of the wanted size in which all lines fit.</summary>
    private float FindShare(Vector2 box)
    {
        if (Fits(box, 1))
        {
            return 1;
        }

        var (fits, tooLarge) = (SmallestShare, 1f);
        for (var i = 0; i < ShrinkingTries; i++)
        {
            var share = (fits + tooLarge) / 2;
            (fits, tooLarge) = Fits(box, share) ? (share, tooLarge) : (fits, share);
        }

        return fits;
    }

    private bool Fits(Vector2 box, float share)
    {
        var size = _style.Size * share;
        _shaped!.Break(RoomFor(size), breaksWords: false, _lines); // Shaped before it is laid.
        return Widest(_lines) * size <= box.X + 0.01f &&
               (((_lines.Count - 1) * _style.LineSpacing) + 1) * size <= box.Y + 0.01f;
    }

    /// <summary>Makes the lines as narrow as their number allows, so that no word is left alone in the last one.</summary>
    private void EvenOut()
    {
        var (count, fits, tooNarrow) = (_lines.Count, RoomFor(_size), 0f);
        if (float.IsInfinity(fits))
        {
            return;
        }

        for (var i = 0; i < EveningTries; i++)
        {
            var room = (fits + tooNarrow) / 2;
            _shaped!.Break(room, breaksWords: false, _lines); // Shaped before it is laid.
            (fits, tooNarrow) = _lines.Count == count && Widest(_lines) <= room ? (room, tooNarrow) : (fits, room);
        }

        _shaped!.Break(fits, breaksWords: true, _lines);
    }

    private Rect FindPlace()
    {
        var size = new Vector2(Widest(_lines), _lines.Count * _style.LineSpacing) * _size;
        var free = (_style.Box ?? Vector2.Zero) - size;
        return new(free.X * AlignShare, free.Y / 2, size.X, size.Y);
    }

    private float AlignShare => _style.Align switch
    {
        TextAlign.Left => 0,
        TextAlign.Right => 1,
        _ => 0.5f,
    };

    private float Left(TextLine line) => ((_style.Box?.X ?? 0) - (line.Width * _size)) * AlignShare;

    /// <summary>Capital letters stand in the middle of their line, which looks right on buttons.</summary>
    private float Baseline(int row) =>
        Place.Y + ((((row + 0.5f) * _style.LineSpacing) + (_shaped!.Main.CapHeight / 2)) * _size); // Shaped before.

    private void BuildGlyphs()
    {
        _glyphs?.Dispose();
        using var builder = new SKTextBlobBuilder();
        for (var row = 0; row < _lines.Count; row++)
        {
            _shaped!.AddTo(builder, _lines[row], new(Left(_lines[row]), Baseline(row)), _size); // Shaped before.
        }

        _glyphs = builder.Build();
        Version++;
    }

    private sealed class TextInk
    {
        public SKPaint Paint { get; } = new() { IsAntialias = true };
    }
}
