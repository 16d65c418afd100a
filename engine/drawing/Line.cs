using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// A line through points, with round ends. It can grow point by point, and its material's "_Fill" shows only that share
/// of its length.
/// </summary>
public sealed class Line : Renderer
{
    private const int ColourParts = 48;
    private const float OverlapPixels = 3;

    private readonly List<Vector2> _points = [];
    private Outline? _shape;
    private Rect _around;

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
    public float Width { get; set => Picture.Set(ref field, value); } = 0.1f;

    /// <summary>Goes through the points in curves instead of corners.</summary>
    public bool IsSmooth
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    }

    /// <summary>Colours along the way from the first point to the last; one colour for none.</summary>
    public IReadOnlyList<Colour> Colours { get; set => Picture.Set(ref field, value); } = [];

    public float Length
    {
        get
        {
            var length = 0f;
            for (var i = 1; i < _points.Count; i++)
            {
                length += Vector2.Distance(_points[i - 1], _points[i]);
            }

            return length;
        }
    }

    internal override Rect Extent => _points.Count == 0 ? default : _around.Grown(Width * PixelsPerUnit / 2);

    public void Add(Vector2 point)
    {
        _points.Add(point);
        Reshape();
    }

    internal override void Paint(Painter painter)
    {
        var share = MathF.Min(1, Effects?.GetFloat(Material.FillName, 1) ?? 1);
        if (_points.Count < 2 || share <= 0)
        {
            return;
        }

        _shape ??= Outline.Line([.. _points.Select(point => new Vector2(point.X, -point.Y) * PixelsPerUnit)], closed: false, IsSmooth);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = Width * PixelsPerUnit,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
            Color = Pen.ToSkia(painter.Tint),
        };
        var canvas = painter.Begin();
        if (Colours.Count < 2)
        {
            DrawPart(canvas, _shape.Shape, paint, 0, share);
        }
        else
        {
            DrawColours(canvas, _shape.Shape, paint, share);
        }

        painter.End();
    }

    private static void DrawPart(SKCanvas canvas, SKPath line, SKPaint paint, float from, float to)
    {
        using var part = from > 0 || to < 1 ? SKPathEffect.CreateTrim(from, to) : null;
        paint.PathEffect = part;
        canvas.DrawPath(line, paint);
        paint.PathEffect = null;
    }

    /// <summary>No gradient follows a line around its curves, so each short part has one of its own.</summary>
    private void DrawColours(SKCanvas canvas, SKPath line, SKPaint paint, float share)
    {
        using var measure = new SKPathMeasure(line);
        var overlap = OverlapPixels / MathF.Max(OverlapPixels, measure.Length);
        var last = (int)MathF.Ceiling(share * ColourParts) - 1;
        var area = Extent;

        // Put together first: where parts overlap, a faint line would be stronger.
        using var strength = new SKPaint { Color = paint.Color };
        canvas.SaveLayer(new SKRect(area.Left, -area.Top, area.Right, -area.Bottom), strength);
        paint.Color = SKColors.White;

        // The two ends are round. They come first, so that the others cover what of them lies inside.
        foreach (var i in (int[])[last, .. Enumerable.Range(0, last)])
        {
            var (from, to) = (i / (float)ColourParts, MathF.Min(((i + 1f) / ColourParts) + overlap, share));
            using var colours = SKShader.CreateLinearGradient(
                measure.GetPosition(from * measure.Length), measure.GetPosition(to * measure.Length),
                [Pen.ToSkia(ColourAt(from)), Pen.ToSkia(ColourAt(to))], SKShaderTileMode.Clamp);
            (paint.Shader, paint.StrokeCap) = (colours, i == 0 || i == last ? SKStrokeCap.Round : SKStrokeCap.Butt);
            DrawPart(canvas, line, paint, from, to);
            paint.Shader = null;
        }

        canvas.Restore();
    }

    private Colour ColourAt(float share)
    {
        var place = share * (Colours.Count - 1);
        var before = Math.Min((int)place, Colours.Count - 2);
        return Colour.Mix(Colours[before], Colours[before + 1], place - before);
    }

    private void Reshape()
    {
        _shape = null;
        var (lowest, highest) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var point in _points)
        {
            (lowest, highest) = (Vector2.Min(lowest, point), Vector2.Max(highest, point));
        }

        var unit = HasNode ? PixelsPerUnit : Screen.PixelsPerUnit;
        _around = Rect.Between(lowest * unit, highest * unit);
        Picture.Changed();
    }
}
