using System.Numerics;
using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Fills the air of a world with what falls, or the sea with bubbles that rise.</summary>
internal static class AirPainter
{
    private const float UsualWidth = 1920;

    public static Particles Make(Air air, float width)
    {
        var rises = air == Air.Bubbles;
        return new()
        {
            Sprites = air switch
            {
                Air.Petals => [Leaf("M-14 0C-8 -12 8 -12 16 -4L11 0L16 4C8 12 -8 12 -14 0Z", "#FF9DC0")],
                Air.Leaves => [Leaf("M-18 0C-8 -14 10 -12 20 0C10 12 -8 14 -18 0Z", "#F2A54A"), Leaf("M-18 0C-8 -14 10 -12 20 0C10 12 -8 14 -18 0Z", "#D9C24A")],
                Air.Snow => [Sprite.Draw(20, 20, static pen => pen.Fill(Outline.Circle(new(10, 10), 8), Colour.White.WithAlpha(0.9f)))],
                _ => [Sprite.Draw(48, 48, DrawBubble)],
            },
            Count = (int)MathF.Ceiling((air == Air.Snow ? 26 : 7) * width / UsualWidth),
            Duration = 12,
            Loops = true,
            LifeSeconds = 14,
            Speed = rises ? new(0.7f, 1.1f) : new(0.6f, 0.95f),
            Direction = rises ? 90 : -98,
            Spread = 8,
            Area = new(width / Screen.PixelsPerUnit, 0.4f),
            Gravity = 0,
            Scale = rises ? new(0.4f, 1) : new(0.8f, 1.2f),
            Spin = rises ? 0 : 60,
            RemovesItself = false,
        };
    }

    private static Sprite Leaf(string shape, string colour) => Sprite.Draw(44, 32, pen =>
    {
        using var _ = pen.Moved(new(22, 16));
        pen.Fill(Outline.Path(shape), Colour.Hex(colour));
    });

    private static void DrawBubble(Pen pen)
    {
        var middle = new Vector2(24, 24);
        pen.Fill(Outline.Circle(middle, 20), Colour.White.WithAlpha(0.28f));
        pen.Stroke(Outline.Circle(middle, 20), Colour.White.WithAlpha(0.8f), 3);
        pen.Fill(Outline.Circle(middle - new Vector2(7, 7), 4), Colour.White.WithAlpha(0.9f));
    }
}
