/*
 * Draws a line in one of two ways: from recorded sprites, or afresh as ink through IInk.Draw.
 * Setting points, width or colours ends in Reshape, which drops the path, the sprites and the
 * settled state, so that the next Paint builds them anew. Paint then chooses: a whole line comes
 * from one sprite, a partly shown one with colours from finished stretches and a fresh rest, and a
 * partly shown plain one is drawn afresh. Paint has to run before IInk.Draw, as it alone makes the
 * path.
 */
using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// A line through points, with round ends. Its material's "_Fill" shows only that share of its length.
/// </summary>
public sealed class Line : Renderer, IInk
{
    private const int ColourParts = 48;
    private const int PartsAStretch = 8;
    private const float OverlapPixels = 3;

    // Degrees from the way of the line.
    private const float FrontHalf = -90;
    private const float BackHalf = 90;

    private readonly List<Vector2> _points = [];
    /// <summary>
    /// Keyed by first part and the part after the last. They hold width and colours as recorded, so
    /// Reshape must clear them.
    /// </summary>
    private readonly Dictionary<(int First, int End), Sprite> _stretches = [];
    private Outline? _shape;
    private bool _isSettled;
    private Rect _around;
    private int _version;

    /// <summary>In units of its node.</summary>
    public IReadOnlyList<Vector2> Points
    {
        get => _points;
        set
        {
            _points.Clear();
            _points.AddRange(value);
            Reshape();
        }
    }

    /// <summary>In units.</summary>
    public float Width
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = 0.1f;

    /// <summary>Colours along the way from the first point to the last; one colour for none.</summary>
    public IReadOnlyList<Colour> Colours
    {
        get;
        set
        {
            field = value;
            // The list is kept and not copied; a change inside it reaches recorded sprites only
            // after the property is set again.
            Reshape();
        }
    } = [];

    /// <summary>
    /// The stroke reaches half its width beyond the points. Without points _around holds no usable
    /// box, hence the check.
    /// </summary>
    internal override Rect Extent => _points.Count == 0 ? default : _around.Grown(Width * PixelsPerUnit / 2);

    internal override void Paint(Painter painter)
    {
        // Without a material or a "_Fill" the whole line is shown.
        var share = MathF.Min(1, Effects?.GetFloat(Material.FillName, 1) ?? 1);
        if (_points.Count < 2 || share <= 0)
        {
            return;
        }

        // Points have y up, Skia has y down, so y is negated here.
        _shape ??= Outline.Line([.. _points.Select(point => new Vector2(point.X, -point.Y) * PixelsPerUnit)]);
        // A plain line is drawn afresh the first time it is whole and from a sprite the next time;
        // one with colours gets its sprite at once.
        if (share >= 1 && (_isSettled || Colours.Count >= 2))
        {
            painter.Draw(StretchOf(_shape.Shape, 0, ColourParts), Extent);
        }
        else if (Colours.Count >= 2)
        {
            PaintColours(painter, _shape.Shape, share);
        }
        else
        {
            // One that gets other points each time is not worth a sprite.
            _isSettled = share >= 1;
            painter.Draw(this, share: share);
        }
    }

    int IInk.Version => _version;

    SKRect IInk.DrawnArea
    {
        get
        {
            // Curves may reach a little over their points.
            var area = _shape?.Shape.Bounds ?? default;
            area.Inflate(Width * PixelsPerUnit, Width * PixelsPerUnit);
            return area;
        }
    }

    bool IInk.CanBeDivided(in Matrix3x2 place) => false;

    void IInk.Draw(SKCanvas canvas, SKColor tint, float share)
    {
        // There is no path until Paint has run, and none again after Reshape.
        if (_shape is not { Shape: var line })
        {
            return;
        }

        if (Colours.Count < 2)
        {
            DrawPlain(canvas, line, tint, share);
            return;
        }

        var isFaint = IsFaint(tint);
        // Only the alpha of this colour counts for the layer: the overlapping parts are joined in
        // it first and made faint together.
        using var strength = new SKPaint { Color = tint };
        if (isFaint)
        {
            canvas.SaveLayer(strength);
        }

        // Starts where the sprites from PaintColours stop. Both must reckon with the same share
        // and faintness, or parts would be missing or drawn twice.
        DrawColours(canvas, line, FinishedParts(share, isFaint), share * ColourParts, new(tint.Red / 255f, tint.Green / 255f, tint.Blue / 255f));
        if (isFaint)
        {
            canvas.Restore();
        }
    }

    private static void DrawPart(SKCanvas canvas, SKPath line, SKPaint paint, float from, float to)
    {
        using var part = from > 0 || to < 1 ? SKPathEffect.CreateTrim(from, to) : null;
        paint.PathEffect = part;
        canvas.DrawPath(line, paint);
        // The paint outlives this trim, so it must let go of it before it is disposed.
        paint.PathEffect = null;
    }

    private void DrawPlain(SKCanvas canvas, SKPath line, SKColor colour, float share)
    {
        using var paint = Brush(SKStrokeCap.Round);
        paint.Color = colour;
        DrawPart(canvas, line, paint, 0, share);
    }

    /// <summary>Colours take long to draw, so finished stretches of a line that grows are kept as sprites.</summary>
    private void PaintColours(Painter painter, SKPath line, float share)
    {
        var finished = FinishedParts(share, IsFaint(Pen.ToSkia(painter.Tint)));
        for (var first = 0; first < finished; first += PartsAStretch)
        {
            painter.Draw(StretchOf(line, first, first + PartsAStretch), Extent);
        }

        painter.Draw(this, share: share);
    }

    private static bool IsFaint(SKColor tint) => tint.Alpha < byte.MaxValue;

    /// <summary>Stretches overlap a little, which would be seen in a faint line.</summary>
    private static int FinishedParts(float share, bool isFaint) =>
        isFaint ? 0 : (int)(share * ColourParts) / PartsAStretch * PartsAStretch;

    private Sprite StretchOf(SKPath line, int first, int end)
    {
        if (!_stretches.TryGetValue((first, end), out var stretch))
        {
            var area = Extent;
            // Recorded in white, so that the tint can be laid on when the sprite is drawn. The
            // shift brings the upper left corner of the extent to the origin.
            stretch = Sprite.Record(area.Size, 0, (SKCanvas canvas) =>
            {
                canvas.Translate(-area.Left, area.Top);
                if (Colours.Count < 2)
                {
                    DrawPlain(canvas, line, SKColors.White, 1);
                }
                else
                {
                    DrawColours(canvas, line, first, end, Colour.White);
                }
            }, Vector2.Zero);
            _stretches[(first, end)] = stretch;
        }

        return stretch;
    }

    /// <summary>No gradient follows a line around its curves, so each short part has one of its own.</summary>
    private void DrawColours(SKCanvas canvas, SKPath line, int first, float end, Colour tint)
    {
        using var measure = new SKPathMeasure(line);
        using var paint = Brush(SKStrokeCap.Butt);
        // Three pixels as a share of the length: 0.01 for 300 pixels. It is 1 at most, also for a
        // line without length.
        var overlap = OverlapPixels / MathF.Max(OverlapPixels, measure.Length);
        // An end of 28.8 makes 28 the last part, cut short at 28.8; an end of 24 makes it 23.
        var last = (int)MathF.Ceiling(end) - 1;
        for (var i = first; i <= last; i++)
        {
            var (from, to) = (i / (float)ColourParts, MathF.Min(i + 1, end) / ColourParts);
            var (start, stop) = (ColourAt(from) * tint, ColourAt(to) * tint);
            using var colours = SKShader.CreateLinearGradient(
                measure.GetPosition(from * measure.Length), measure.GetPosition(to * measure.Length),
                [Pen.ToSkia(start), Pen.ToSkia(stop)], SKShaderTileMode.Clamp);
            paint.Shader = colours;
            // Each part but the last runs on under the next one, which hides the seam between
            // them.
            DrawPart(canvas, line, paint, from, i == last ? to : MathF.Min(1, to + overlap));
            paint.Shader = null;
            if (i == 0)
            {
                DrawEnd(canvas, measure, 0, BackHalf, start);
            }

            if (i == last)
            {
                DrawEnd(canvas, measure, to, FrontHalf, stop);
            }
        }
    }

    /// <summary>Little more than half a disc, so that it covers nothing of the line itself.</summary>
    private void DrawEnd(SKCanvas canvas, SKPathMeasure measure, float share, float side, Colour colour)
    {
        measure.GetPositionAndTangent(share * measure.Length, out var place, out var way);
        using var paint = new SKPaint { IsAntialias = true, Color = Pen.ToSkia(colour) };
        var radius = Width * PixelsPerUnit / 2;
        canvas.Save();
        canvas.Translate(place);
        canvas.RotateDegrees((MathF.Atan2(way.Y, way.X) * 180 / MathF.PI) + side);
        // Angles run clockwise from the right, so this is the lower half, which the turn points
        // forwards or backwards. It sits one pixel back, over the line's end, to leave no gap.
        canvas.DrawArc(new(-radius, -radius - 1, radius, radius - 1), 0, 180, false, paint);
        canvas.Restore();
    }

    private SKPaint Brush(SKStrokeCap ends) => new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = Width * PixelsPerUnit,
        StrokeCap = ends,
        StrokeJoin = SKStrokeJoin.Round,
    };
    private Colour ColourAt(float share)
    {
        var place = share * (Colours.Count - 1);
        // Needs two colours or more. With three, a share of 0.75 gives place 1.5, halfway from the
        // second to the third; a share of 1 stays in that last pair.
        var before = Math.Min((int)place, Colours.Count - 2);
        return Colour.Mix(Colours[before], Colours[before + 1], place - before);
    }

    private void Reshape()
    {
        (_shape, _isSettled) = (null, false);
        _version++;
        _stretches.Clear();
        var (lowest, highest) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var point in _points)
        {
            (lowest, highest) = (Vector2.Min(lowest, point), Vector2.Max(highest, point));
        }

        // Points may be set before the line has a node; the screen's scale serves then.
        var unit = HasNode ? PixelsPerUnit : Screen.PixelsPerUnit;
        _around = Rect.Between(lowest * unit, highest * unit);
        Picture.Changed();
    }
}
