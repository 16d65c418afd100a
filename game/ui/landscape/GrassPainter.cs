using System.Numerics;
using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Draws what grows on the ground of a meadow.</summary>
internal static class GrassPainter
{
    private const int Petals = 5;

    private static readonly Colour Blossom = Colour.Hex("#FFD0E2");
    private static readonly Colour BlossomHeart = Colour.Hex("#FFC93C");

    /// <summary>The middle of a flower beside the foot of its tuft.</summary>
    public static Vector2 Heart { get; } = new(44, -10);

    public static bool HasFlower(int number) => number % 2 == 1;

    /// <summary>A tuft, and beside every second one a flower.</summary>
    public static void Draw(Pen pen, WorldTheme theme, Vector2 place, int number)
    {
        using var _ = pen.Moved(place);
        pen.Stroke(Outline.Path("M-16 -18Q-10 -4 -4 0M0 -30V0M16 -18Q10 -4 4 0"), Colour.Mix(theme.Hills[2], theme.Front, 0.55f), 9);
        if (!HasFlower(number))
        {
            return;
        }

        for (var petal = 0; petal < Petals; petal++)
        {
            var (y, x) = MathF.SinCos((petal * 2 * MathF.PI / Petals) - (MathF.PI / 2));
            pen.Fill(Outline.Circle(Heart + new Vector2(9 * x, 9 * y), 7), number % 4 == 1 ? Colour.White : Blossom);
        }

        pen.Fill(Outline.Circle(Heart, 6), BlossomHeart);
    }
}
