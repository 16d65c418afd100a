/*
 * Stamps a round tip at each position that OnDrag is given, leaves out the pixels that are lines,
 * and reports the clipped square around the tip to the TextureWriter.
 */
using App.Activities.Colouring.Art;

namespace App.ArtActivities.Scripts;

/// <summary>A thick felt pen with a round tip. It keeps off the picture's lines.</summary>
public sealed class Marker : ArtTool
{
    private const float Spacing = 4;

    // Wide enough for a small hand, on small pictures and large ones.
    private const int TipsAcrossPicture = 26;
    private const int LeastThickness = 7;

    protected override float Step => Spacing;

    protected override void OnTapDown(Pixel[] pixels, PixelSpace space) => BeginStroke();

    protected override void OnDrag(Pixel[] pixels, PixelSpace space)
    {
        BeginStroke();
        // At width 1024 this is 1024 / 26 / 2 = 19, less 1 = 18, a tip 37 pixels across. At width
        // 300 the least thickness holds: 13 across.
        var (half, colour) = (Math.Max(LeastThickness, space.Width / TipsAcrossPicture / 2) - 1, Colour);
        var lines = TextureWriter.StartPixels;
        var (bottom, top) = (Math.Max(0, space.Y - half), Math.Min(space.Height - 1, space.Y + half));
        for (var y = bottom; y <= top; y++)
        {
            // The added half widens the tip's ends: with half 18, the outermost row reaches 4
            // pixels to each side instead of 0. The middle row still reaches 18, so the touched
            // square covers it.
            var reach = (int)MathF.Sqrt((half * half) - ((y - space.Y) * (y - space.Y)) + half);
            for (var x = Math.Max(0, space.X - reach); x <= Math.Min(space.Width - 1, space.X + reach); x++)
            {
                var at = (y * space.Width) + x;
                if (!TextureWriter.IsApproxBlack(lines[at]))
                {
                    pixels[at] = colour;
                }
            }
        }

        TextureWriter.Touch(Math.Max(0, space.X - half), bottom, Math.Min(space.Width - 1, space.X + half), top);
    }
}
