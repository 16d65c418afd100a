/*
 * Checks drawing in memory in two ways. One test paints the same stage onto a MemorySurface and a
 * DeviceSurface and compares the results byte by byte; Place lays out its pictures and Draw turns
 * a surface into bytes. The other calls DrawOn directly with random, partly extreme transforms and
 * looks for pixels written outside the clip or left unfilled inside it.
 */
using SkiaSharp;

namespace Zerin.Engine.Tests;

public class PressTests
{
    [Fact]
    public void The_processor_draws_what_a_graphics_device_would()
    {
        var arrow = Sprite.Draw(200, 200, static pen =>
        {
            pen.Fill(Outline.Path("M20 80 H110 V30 L190 100 L110 170 V120 H20 Z"), Ink.Down(30, 170, Colour.Hex("#F00"), Colour.Hex("#0A08")));
            pen.Stroke(Outline.Circle(new(60, 100), 40), Colour.Hex("#00F"), 7);
        });
        var photo = Texture.Draw(90, 60, static pen => pen.Fill(Outline.Box(new(0, 0, 90, 60)), Ink.Down(0, 60, Colour.White, Colour.Hex("#F80"))));
        // Flat squashes its child to almost no height, so the surfaces also meet a transform that
        // can hardly be inverted.
        using var stage = new Stage(
            960, 540,
            Stage.Box(2000, Colour.Hex("#9CF"), default), Place(0, arrow, static _ => { }),
            Place(1, arrow, static arrow => arrow.Node.Angle = 33),
            Place(2, arrow, static arrow => (arrow.FlipX, arrow.Colour, arrow.Node.Angle) = (true, new(1, 0.5f, 0.7f, 0.6f), 200)),
            Place(3, arrow, static arrow => (arrow.Node.Scale, arrow.Colour) = (new(1.7f, 0.6f), Colour.Hex("#8F8"))),
            Place(4, arrow, static arrow => (arrow.Node.Scale, arrow.Node.Angle) = (new(1.5f, 0.7f), 75)),
            Place(5, arrow, static arrow => arrow.Material.SetFloat("_GrayscaleAmount", 1)),
            Place(6, Sprite.Create(photo), static photo => photo.Node.Angle = -20),
            Place(7, Sprite.Create(photo), static photo => (photo.Node.Scale, photo.Colour) = (new(2), Colour.Hex("#FFF8"))),
            Place(8, arrow, static arrow => (arrow.Node.LocalPosition, arrow.Node.Angle) = (new(9.6f, 5.4f, 0), 10)), // Only a corner is seen.
            new Node("Flat") { Scale = new(1, 1e-20f), Children = { Place(9, arrow, static arrow => arrow.Node.Angle = 45) } });

        var (drawn, expected) = (Draw(stage, new MemorySurface(960, 540)), Draw(stage, new DeviceSurface(960, 540)));
        // At least 100 different byte values prove that the reference is not blank, since two
        // empty pictures would match as well; a byte has no more than 256.
        Assert.InRange(expected.Distinct().Count(), 100, 256);
        Assert.InRange(drawn.Zip(expected, static (a, b) => Math.Abs(a - b)).Max(), 0, 4);
        photo.Dispose();
    }

    [Fact]
    public void However_a_picture_is_turned_and_stretched_it_stays_within_its_clip()
    {
        using var picture = new SKBitmap(new SKImageInfo(64, 48, MemorySurface.Colours, SKAlphaType.Premul));
        using var target = new SKBitmap(new SKImageInfo(100, 90, MemorySurface.Colours, SKAlphaType.Premul));
        picture.Erase(SKColors.White);
        target.Erase(SKColors.Transparent);
        var (from, to) = (new MemoryPixels(picture.PeekPixels()), new MemoryPixels(target.PeekPixels()));
        var clip = new SKRectI(7, 5, 90, 80);
        var random = new Random(5);
        for (var i = 0; i < 100_000; i++)
        {
            // The largest part ends at 39 + 24 = 63 of 64 across and 29 + 18 = 47 of 48 down, so
            // it stays inside the picture. Its width or height can be 0.
            var part = SKRect.Create(random.Next(40), random.Next(30), random.Next(25), random.Next(19));
            from.DrawOn(to, clip, part, new(Any(), Any(), Any(), Any(), Any() * 30, Any() * 30), SKColors.White);
        }

        for (var y = 0; y < target.Height; y++)
        {
            for (var x = 0; x < target.Width; x++)
            {
                // Transparent reads back as Empty because premultiplied pixels without alpha hold
                // zero in each channel.
                Assert.Equal(clip.Contains(x, y) ? SKColors.White : SKColors.Empty, target.GetPixel(x, y));
            }
        }

        // Mostly usual numbers, some of them endlessly small or large.
        float Any() => (float)((random.NextDouble() - 0.5) * Math.Pow(10, random.Next(6) == 0 ? random.Next(-30, 30) : random.Next(-2, 3)));
    }

    private static Node Place(int index, Sprite sprite, Action<SpriteRenderer> change)
    {
        var renderer = new SpriteRenderer { Sprite = sprite };
        // Four pictures make a row, by integer division: index 5 is column 1 of row 1, at (-3.07,
        // -2.19). The change runs afterwards, so it can replace this position, as picture 8 does.
        var node = new Node("Picture", renderer) { LocalPosition = new(-7.6f + (index % 4 * 4.53f), 2.21f - (index / 4 * 4.4f), 0) };
        change(renderer);
        return node;
    }

    /// <summary>
    /// Takes over the surface and disposes it, so the pixels are copied out before the block ends.
    /// </summary>
    private static byte[] Draw(Stage stage, Surface surface)
    {
        using (surface)
        {
            stage.Game.Pictures.Paint(surface);
            using var drawn = stage.Game.Pictures.TakePicture();
            return drawn.ReadPixels();
        }
    }
}
