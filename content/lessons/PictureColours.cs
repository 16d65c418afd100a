using System.Collections.Concurrent;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Lessons;

/// <summary>Which colors a child could name in a drawing. Those between two, such as dark pink, count as both.</summary>
internal static class PictureColours
{
    private const int Size = 48;

    // What covers less is an eye or a button.
    private const double LeastShare = 0.05;

    private const double MainShare = 0.4;

    private static readonly Dictionary<string, Func<float, float, float, bool>> Looks = new()
    {
        ["red"] = static (hue, full, light) => hue is > 325 or < 18 && full > 0.6 && light > 0.5,
        ["orange"] = static (hue, full, light) => hue is > 12 and < 45 && full > 0.5 && light > 0.7,
        ["yellow"] = static (hue, full, light) => hue is > 35 and < 68 && full > 0.3 && light > 0.7,
        ["green"] = static (hue, full, light) => hue is > 64 and < 178 && full > 0.2 && light > 0.2,
        ["blue"] = static (hue, full, light) => hue is > 172 and < 255 && full > 0.2 && light > 0.3,
        ["purple"] = static (hue, full, light) => hue is > 245 and < 330 && full > 0.15 && light > 0.25,
        ["pink"] = static (hue, full, light) => hue is > 290 or < 20 && full is > 0.12f and < 0.75f && light > 0.7,
        ["brown"] = static (hue, full, light) => hue is > 345 or < 48 && full > 0.25 && light is > 0.2f and < 0.85f,
        ["black"] = static (_, full, light) => light < 0.3 && (full < 0.6 || light < 0.15),
        ["gray"] = static (_, full, light) => full < 0.22 && light is > 0.25f and < 0.93f,
        ["white"] = static (_, full, light) => full < 0.12 && light > 0.85,
    };

    // A builder that stays awake asks again and again.
    private static readonly ConcurrentDictionary<string, IReadOnlyDictionary<string, double>> Known = [];

    public static IReadOnlyCollection<string> Names => Looks.Keys;

    public static IReadOnlySet<string> In(string svg) => In(svg, LeastShare);

    /// <summary>By which the whole thing could be called: a red apple.</summary>
    public static IReadOnlySet<string> Of(string svg) => In(svg, MainShare);

    private static HashSet<string> In(string svg, double leastShare) =>
        [.. Known.GetOrAdd(svg, Measure).Where(colour => colour.Value >= leastShare).Select(static colour => colour.Key)];

    /// <summary>Which part of the drawing each color covers.</summary>
    private static Dictionary<string, double> Measure(string svg)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var drawing = Raster.Read(svg);
        surface.Canvas.Scale(Size / drawing.CullRect.Width, Size / drawing.CullRect.Height);
        surface.Canvas.DrawPicture(drawing);
        using var pixels = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        surface.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        var seen = pixels.Pixels.Where(static pixel => pixel.Alpha > 200).ToArray();
        return Looks.ToDictionary(static look => look.Key, look => seen.Count(pixel => IsSo(pixel, look.Value)) / (double)seen.Length);
    }

    private static bool IsSo(SKColor pixel, Func<float, float, float, bool> look)
    {
        pixel.ToHsv(out var hue, out var full, out var light);
        return look(hue, full / 100, light / 100);
    }
}
