using System.Globalization;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace ContentPack.Games.Tracing;

/// <summary>A letter as the game traces it: its shape, and the way of each stroke in points.</summary>
public sealed class Glyph
{
    /// <summary>Square, so that all letters stand on one line.</summary>
    private const int Side = 512;

    private const float Scale = 1.4f;
    private const float TopMargin = 62;
    private const float Thickness = 46;
    private const float RimWidth = 60;
    private const float PointGap = 6;
    private const float LeastBend = 0.06f;

    private readonly string _character;
    private readonly Lazy<SKPath[]> _strokes;

    /// <param name="character">One letter or digit.</param>
    /// <param name="strokes">As hand.yaml writes them.</param>
    public Glyph(string character, string strokes)
    {
        _character = character;
        _strokes = new(() => Read(strokes));
    }

    private SKPath[] Strokes => _strokes.Value;

    /// <summary>White, to be tinted, with a soft rim and a dotted line in its middle.</summary>
    public string Outline
    {
        get
        {
            // All strokes are one path: where they cross, a half transparent rim would otherwise be drawn twice.
            var ways = string.Concat(Strokes.Select(static stroke => stroke.ToSvgPathData()));
            return string.Create(CultureInfo.InvariantCulture, $"""
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {Side} {Side}" width="{Side}" height="{Side}">
                  <g fill="none" stroke-linecap="round" stroke-linejoin="round">
                    <path d="{ways}" stroke="#2B2F5E" stroke-opacity=".28" stroke-width="{RimWidth}"/>
                    <path d="{ways}" stroke="#fff" stroke-width="{Thickness}"/>
                    <path d="{ways}" stroke="#2B2F5E" stroke-opacity=".22" stroke-width="5" stroke-dasharray="1 15"/>
                  </g>
                </svg>
                """);
        }
    }

    /// <summary>The glyph's data. Its points count from the lower left corner of the outline.</summary>
    /// <param name="outline">Address of the outline.</param>
    public string WriteData(string outline)
    {
        var ways = Array.ConvertAll(Strokes, Walk);
        var length = ways.Sum(static way => way.Length);
        var done = 0f;
        var strokes = new JArray();
        foreach (var way in ways)
        {
            var (start, share) = (done / length, way.Length / length);
            strokes.Add(new JObject
            {
                ["stroke_type"] = TypeOf(way.Points),
                ["stroke_positions"] = new JArray(way.Points.Select(static point => new JObject { ["x"] = Round(point.X), ["y"] = Round(Side - point.Y) })),
                ["color_values"] = new JArray(way.Points.Select((_, i) => Round(start + (share * i / (way.Points.Length - 1)), 4))),
            });
            done += way.Length;
        }

        var area = ExtentOf(Strokes);
        area.Inflate(Thickness / 2, Thickness / 2);
        return new JObject
        {
            ["character"] = _character,
            ["stroke_count"] = Strokes.Length,
            ["outline_address"] = outline,
            ["min_x"] = (int)area.Left,
            ["max_x"] = (int)area.Right,
            ["min_y"] = (int)(Side - area.Bottom),
            ["max_y"] = (int)(Side - area.Top),
            ["strokes"] = strokes,
        }.ToString();
    }

    private static SKPath[] Read(string text)
    {
        SKPath[] strokes = [.. text.Split('|').Select(static stroke => SKPath.ParseSvgPathData(stroke.Trim()))];
        var place = SKMatrix.CreateScaleTranslation(Scale, Scale, (Side / 2f) - (ExtentOf(strokes).MidX * Scale), TopMargin);
        Array.ForEach(strokes, stroke => stroke.Transform(place));
        return strokes;
    }

    private static SKRect ExtentOf(SKPath[] strokes) => strokes.Select(static stroke => stroke.TightBounds).Aggregate(SKRect.Union);

    private static (SKPoint[] Points, float Length) Walk(SKPath stroke)
    {
        using var measure = new SKPathMeasure(stroke);
        var count = Math.Max(2, (int)(measure.Length / PointGap));
        return ([.. Enumerable.Range(0, count + 1).Select(i => measure.GetPosition(measure.Length * i / count))], measure.Length);
    }

    private static string TypeOf(SKPoint[] points)
    {
        var (first, last) = (points[0], points[^1]);
        var way = last - first;
        if (points.Length <= 4)
        {
            return "point";
        }

        var bend = points.Max(point => Math.Abs((way.X * (point.Y - first.Y)) - (way.Y * (point.X - first.X)))) / Math.Max(1, way.LengthSquared);
        return bend > LeastBend ? "curved" : Math.Abs(way.X) > Math.Abs(way.Y) ? "horizontal" : "vertical";
    }

    private static double Round(float value, int digits = 1) => Math.Round(value, digits);
}
