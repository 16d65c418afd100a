using System.Numerics;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>
/// Makes the things of a scene into stickers with a white border, and shows on the ground where each belongs: a light
/// shape in which the picture shimmers through.
/// </summary>
public sealed class StickerMaker(SceneDrawing scene, float pixels)
{
    private const float Border = 8;
    private const int Steps = 32;

    private int Width => (int)(scene.Width * pixels);
    private int Height => (int)(scene.Height * pixels);

    public byte[] DrawBoard()
    {
        using var ground = Raster.Read(scene.Ground);
        return Raster.Draw(Width, Height, canvas =>
        {
            canvas.Scale(pixels);
            canvas.DrawPicture(ground);
            foreach (var thing in scene.Things)
            {
                using var picture = Raster.Read(SceneDrawing.Text(thing.Drawing));
                DrawShape(canvas, picture, new SKColor(255, 255, 255, 205));
                using var faint = new SKPaint { Color = SKColors.White.WithAlpha(72) };
                canvas.SaveLayer(faint);
                canvas.DrawPicture(picture);
                canvas.Restore();
            }
        });
    }

    /// <summary>Nothing but one sticker on the ground.</summary>
    public void DrawAlone(SKCanvas canvas, Thing thing)
    {
        using var ground = Raster.Read(scene.Ground);
        canvas.DrawPicture(ground);
        Draw(canvas, thing);
    }

    /// <summary>The sticker, cut out, and the place of its upper left corner on the board.</summary>
    public (byte[] Picture, Vector2 Corner) Cut(Thing thing)
    {
        using var whole = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        whole.Canvas.Clear();
        whole.Canvas.Scale(pixels);
        Draw(whole.Canvas, thing);
        using var image = whole.Snapshot();
        var box = FindExtent(image);
        using var sticker = image.Subset(box);
        return (Raster.ToPng(sticker), new Vector2(box.Left, box.Top));
    }

    private static void Draw(SKCanvas canvas, Thing thing)
    {
        using var picture = Raster.Read(SceneDrawing.Text(thing.Drawing));
        DrawShape(canvas, picture, SKColors.White);
        canvas.DrawPicture(picture);
    }

    /// <summary>The thing's outline, wider by the border, in one colour.</summary>
    private static void DrawShape(SKCanvas canvas, SKPicture picture, SKColor colour)
    {
        using var solid = SKColorFilter.CreateBlendMode(colour.WithAlpha(255), SKBlendMode.SrcIn);
        using var all = new SKPaint { ColorFilter = solid, Color = SKColors.White.WithAlpha(colour.Alpha) };
        canvas.SaveLayer(all);
        for (var i = 0; i < Steps; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Steps);
            canvas.Save();
            canvas.Translate(cos * Border, sin * Border);
            canvas.DrawPicture(picture);
            canvas.Restore();
        }

        canvas.Restore();
    }

    private static SKRectI FindExtent(SKImage image)
    {
        using var alpha = new SKBitmap(new SKImageInfo(image.Width, image.Height, SKColorType.Alpha8));
        image.ReadPixels(alpha.Info, alpha.GetPixels(), alpha.RowBytes, 0, 0);
        var pixels = alpha.GetPixelSpan();
        var box = new SKRectI(image.Width, image.Height, 0, 0);
        for (var y = 0; y < image.Height; y++)
        {
            var row = pixels.Slice(y * alpha.RowBytes, image.Width);
            var first = row.IndexOfAnyExcept((byte)0);
            if (first >= 0)
            {
                box.Left = Math.Min(box.Left, first);
                box.Right = Math.Max(box.Right, row.LastIndexOfAnyExcept((byte)0) + 1);
                box.Top = Math.Min(box.Top, y);
                box.Bottom = y + 1;
            }
        }

        return box;
    }
}
