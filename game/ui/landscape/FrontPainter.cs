using System.Numerics;
using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Draws the leaves at the lower edge, close to the eye: a fan of blades, or seaweed.</summary>
internal static class FrontPainter
{
    private const int Blades = 5;
    private const float Size = 340;

    private static readonly Colour FreshGreen = Colour.Hex("#63BE6B");

    /// <summary>They lean to the right for 1 and to the left for -1. The pivot is the point from which they grow.</summary>
    public static Sprite Draw(WorldTheme theme, int direction) => Sprite.Draw(
        Size * 2,
        Size,
        pen =>
        {
            using var _ = pen.Moved(new(Size, Size), scaleX: direction);
            if (theme.Swims)
            {
                DrawSeaweed(pen);
            }
            else
            {
                DrawBlades(pen, theme);
            }
        },
        new(0.5f, 0));

    /// <summary>A fan that grows from the point (0, 0) and leans to the right.</summary>
    public static void DrawBlades(Pen pen, WorldTheme theme)
    {
        for (var i = 0; i < Blades; i++)
        {
            using var _ = pen.Moved(Vector2.Zero, 8 + (i * 17));
            pen.Fill(
                Outline.Path("M-26 0C-34 -80 -18 -130 0 -164C18 -130 34 -80 26 0Z"),
                Ink.Down(-164, 0, Colour.Mix(theme.Front, FreshGreen, 0.5f - (i * 0.08f)), theme.Front));
        }
    }

    private static void DrawSeaweed(Pen pen)
    {
        PlantPainter.Kelp(pen, 8, 300, 62, 18, Colour.Hex("#1E9C8C"));
        PlantPainter.Kelp(pen, 66, 225, 56, -16, Colour.Hex("#2BB591"));
        PlantPainter.Kelp(pen, 120, 135, 46, 12, Colour.Hex("#56CC94"));
    }
}
