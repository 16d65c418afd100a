using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketTown.Menu;

/// <summary>Draws the inside of a house: papered wall, and the awning of a shop along the top.</summary>
internal static class HouseWall
{
    public const float AwningHeight = 168;

    private const float FloorHeight = 130;
    private const float Stripe = 108;
    private const float Scallop = 40;
    private const float Dot = 7;
    private const float BetweenDots = 96;

    public static Sprite Draw(Colour strong, Colour wall, Colour floor)
    {
        var (width, height) = (Screen.Width, Screen.Height);
        return Sprite.Draw(width, height, pen =>
        {
            using var _ = pen.Inside(Outline.Box(new(0, 0, width, height)));
            pen.Fill(Outline.Box(new(0, 0, width, height)), Ink.Down(0, height, wall, floor));
            for (var (row, y) = (0, AwningHeight + 60); y < height - FloorHeight; row++, y += BetweenDots / 2)
            {
                for (var x = row % 2 * BetweenDots / 2; x < width; x += BetweenDots)
                {
                    pen.Fill(Outline.Circle(new(x, y), Dot), Colour.White.WithAlpha(0.55f));
                }
            }

            DrawFloor(pen, strong, width, height);
            DrawAwning(pen, strong, width);
        });
    }

    /// <summary>With a rug, on which the friend stands who lives here.</summary>
    private static void DrawFloor(Pen pen, Colour strong, float width, float height)
    {
        var top = height - FloorHeight;
        pen.Fill(Outline.Box(new(0, top, width, FloorHeight)), Colour.Mix(strong, Colour.White, 0.62f));
        pen.Fill(Outline.Box(new(0, top - 16, width, 16)), Colour.White.WithAlpha(0.8f));
        pen.Fill(Outline.Ellipse(new(-60, top + 40, 460, 84)), strong.WithAlpha(0.55f));
        pen.Fill(Outline.Ellipse(new(-34, top + 50, 408, 62)), Colour.White.WithAlpha(0.45f));
    }

    private static void DrawAwning(Pen pen, Colour strong, float width)
    {
        var cloth = Outline.Box(new(-20, -20, width + 40, AwningHeight - Scallop + 20));
        var stripes = Enumerable.Range(0, (int)(width / Stripe) + 1).Select(static i => (Index: i, X: i * Stripe)).ToArray();
        var edge = stripes.Aggregate(cloth, static (all, stripe) => all.Joined(Tongue(stripe.X)));
        pen.Shadow(edge, 10, 12, Palette.Ink.WithAlpha(0.2f));
        foreach (var (index, x) in stripes)
        {
            pen.Fill(Tongue(x).Joined(Outline.Box(new(x, 0, Stripe, AwningHeight - Scallop))), index % 2 == 0 ? strong : Colour.White);
        }

        pen.Fill(Outline.Box(new(0, 0, width, AwningHeight)), Ink.Down(0, AwningHeight, Palette.Ink.WithAlpha(0.1f), Colour.Clear));
    }

    private static Outline Tongue(float x) => Outline.Box(new(x, AwningHeight - (2 * Scallop) - 14, Stripe, (2 * Scallop) + 14), 0, 0, Scallop, Scallop);
}
