using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// A line through points, with round ends. It can grow point by point, and its material's "_Fill" shows only that share
/// of its length.
/// </summary>
public sealed class Line : Renderer
{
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
        var share = Effects?.GetFloat(Material.FillName, 1) ?? 1;
        if (_points.Count < 2 || share <= 0)
        {
            return;
        }

        var unit = PixelsPerUnit;
        _shape ??= Outline.Line([.. _points.Select(point => new Vector2(point.X, -point.Y) * unit)], closed: false, IsSmooth);
        using var shown = share < 1 ? SKPathEffect.CreateTrim(0, share) : null;
        using var colours = FindColours(unit);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = Width * unit,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
            Color = Pen.ToSkia(painter.Tint),
            PathEffect = shown,
            Shader = colours,
        };
        painter.Begin().DrawPath(_shape.Shape, paint);
        painter.End();
    }

    private SKShader? FindColours(float unit) => Colours.Count < 2 ? null : SKShader.CreateLinearGradient(
        new(_points[0].X * unit, -_points[0].Y * unit), new(_points[^1].X * unit, -_points[^1].Y * unit),
        [.. Colours.Select(Pen.ToSkia)], SKShaderTileMode.Clamp);

    private void Reshape()
    {
        _shape = null;
        var (lowest, highest) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var point in _points)
        {
            (lowest, highest) = (Vector2.Min(lowest, point), Vector2.Max(highest, point));
        }

        var unit = HasNode ? PixelsPerUnit : 100;
        _around = Rect.Between(lowest * unit, highest * unit);
        Picture.Changed();
    }
}
