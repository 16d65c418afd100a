using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Colouring;

/// <summary>
/// Makes a coloured drawing into one to colour: a line of even width wherever two colours meet. What is dark, such as an eye
/// or a smile, is ink already and stays as it is drawn, with its white sparkle. What is too small for a crayon becomes a part
/// of the lines.
/// </summary>
public static class LineArt
{
    public const int Width = 1024;
    public const int Height = 768;

    /// <summary>The lines are found in a drawing of twice the size, so that they are smooth.</summary>
    private const int Fineness = 2;

    private const int FineWidth = Width * Fineness;
    private const int FineHeight = Height * Fineness;
    private const int LineRadius = 7;

    // Softer steps are light and shade within one thing.
    private const int LeastStep = 22;
    private const int SmallestArea = 300;

    // Ink has a soft edge, which is no colour of its own.
    private const int Dark = 84;
    private const int SoftEdge = 3;

    // Around a thing that stands alone. Nobody draws with it, so that white things have an edge, too.
    private static readonly SKColor Nothing = SKColor.Parse("#D000A0");
    private static readonly SKColor Ink = SKColor.Parse("#2B2F5E");

    /// <summary>Nothing but the lines.</summary>
    public static byte[] DrawLines(string svg) => Draw(canvas => DrawInk(canvas, FindLines(svg)));

    /// <summary>The lines over the drawing itself in pale colours.</summary>
    public static byte[] DrawOnPaleGround(string ground, string whole) => Draw(canvas =>
    {
        using var picture = Raster.Read(ground);
        canvas.Clear(SKColors.White);
        canvas.Save();
        canvas.Scale(ScaleOf(picture));
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha(120) };
        canvas.SaveLayer(faint);
        canvas.DrawPicture(picture);
        canvas.Restore();
        canvas.Restore();
        DrawInk(canvas, FindLines(whole));
    });

    /// <summary>One thing with its lines on white paper, cut out. Tinted, the paper takes the colour and the lines stay dark.</summary>
    public static byte[] DrawThing(string svg) => Draw(canvas =>
    {
        using var picture = Raster.Read(svg);
        using var white = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn) };
        canvas.Save();
        canvas.Scale(ScaleOf(picture));
        canvas.SaveLayer(white);
        canvas.DrawPicture(picture);
        canvas.Restore();
        canvas.Restore();
        DrawInk(canvas, FindLines(svg));
    });

    private static byte[] Draw(Action<SKCanvas> draw) => Raster.Draw(Width, Height, draw);

    private static float ScaleOf(SKPicture picture) => Width / picture.CullRect.Width;

    private static void DrawInk(SKCanvas canvas, bool[] lines)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var pixels = bitmap.GetPixelSpan();
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                var corner = (y * Fineness * FineWidth) + (x * Fineness);
                var count = Count(lines, corner) + Count(lines, corner + FineWidth);
                var at = (y * bitmap.RowBytes) + (x * 4);
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (Ink.Red, Ink.Green, Ink.Blue, (byte)(count * 255 / (Fineness * Fineness)));
            }
        }

        canvas.DrawBitmap(bitmap, 0, 0, SKSamplingOptions.Default);
    }

    private static int Count(bool[] lines, int at) => (lines[at] ? 1 : 0) + (lines[at + 1] ? 1 : 0);

    private static bool[] FindLines(string svg)
    {
        var drawing = DrawFine(svg);
        var lines = Array.ConvertAll(drawing, static pixel => Math.Max(pixel.Red, Math.Max(pixel.Green, pixel.Blue)) < Dark);
        var nearInk = new bool[lines.Length];
        foreach (var (at, _) in lines.Index().Where(static pixel => pixel.Item))
        {
            Stamp(nearInk, at, SoftEdge);
        }

        foreach (var at in FindSteps(drawing).Where(at => !nearInk[at]))
        {
            Stamp(lines, at, LineRadius);
        }

        FillSmallAreas(lines, at => nearInk[at] && drawing[at] == SKColors.White);
        return lines;
    }

    private static void Stamp(bool[] pixels, int at, int radius)
    {
        var (x, y) = (at % FineWidth, at / FineWidth);
        for (var row = Math.Max(0, y - radius); row <= Math.Min(FineHeight - 1, y + radius); row++)
        {
            var half = (int)MathF.Sqrt((radius * radius) - ((row - y) * (row - y)) + 0.5f);
            var (left, right) = (Math.Max(0, x - half), Math.Min(FineWidth - 1, x + half));
            pixels.AsSpan((row * FineWidth) + left, right - left + 1).Fill(true);
        }
    }

    private static SKColor[] DrawFine(string svg)
    {
        using var picture = Raster.Read(svg);
        using var bitmap = new SKBitmap(new SKImageInfo(FineWidth, FineHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Nothing);
        canvas.Scale(FineWidth / picture.CullRect.Width);
        canvas.DrawPicture(picture);
        canvas.Flush();
        return bitmap.Pixels;
    }

    /// <summary>Where the colour changes within two pixels, to the right or downwards.</summary>
    private static IEnumerable<int> FindSteps(SKColor[] pixels)
    {
        for (var y = 0; y < FineHeight - 2; y++)
        {
            for (var x = 0; x < FineWidth - 2; x++)
            {
                var at = (y * FineWidth) + x;
                if (IsStep(pixels[at], pixels[at + 2]) || IsStep(pixels[at], pixels[at + (2 * FineWidth)]))
                {
                    yield return at + FineWidth + 1;
                }
            }
        }
    }

    private static bool IsStep(SKColor one, SKColor other) =>
        Math.Max(Math.Abs(one.Red - other.Red), Math.Max(Math.Abs(one.Green - other.Green), Math.Abs(one.Blue - other.Blue))) > LeastStep;

    private static void FillSmallAreas(bool[] lines, Predicate<int> isSparkle)
    {
        var seen = (bool[])lines.Clone();
        var area = new List<int>();
        for (var start = 0; start < seen.Length; start++)
        {
            if (seen[start])
            {
                continue;
            }

            area.Clear();
            area.Add(start);
            seen[start] = true;
            for (var next = 0; next < area.Count; next++)
            {
                var at = area[next];
                var x = at % FineWidth;
                Visit(x > 0, at - 1);
                Visit(x < FineWidth - 1, at + 1);
                Visit(at >= FineWidth, at - FineWidth);
                Visit(at < seen.Length - FineWidth, at + FineWidth);
            }

            if (area.Count < SmallestArea && !area.Exists(isSparkle))
            {
                area.ForEach(at => lines[at] = true);
            }
        }

        void Visit(bool isInside, int at)
        {
            if (isInside && !seen[at])
            {
                seen[at] = true;
                area.Add(at);
            }
        }
    }
}
