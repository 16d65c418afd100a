using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>A sunny room with straw on its floor.</summary>
internal sealed class HamsterGround : Drawing
{
    private static readonly Colour Wall = Colour.Hex("#BFE9D2");
    private static readonly Colour LowWall = Colour.Hex("#E4F7E6");
    private static readonly Colour Straw = Colour.Hex("#F7D98F");
    private static readonly Colour DarkStraw = Colour.Hex("#E6BE66");

    protected override void Draw(Pen pen, Vector2 size)
    {
        pen.Fill(Outline.Box(new(0, 0, size.X, size.Y)), Ink.Down(0, size.Y, Wall, LowWall));
        foreach (var (x, y, radius) in new[] { (0.1f, 0.2f, 120f), (0.92f, 0.12f, 160f), (0.5f, 0.04f, 90f), (0.78f, 0.5f, 80f) })
        {
            pen.Fill(Outline.Circle(new(x * size.X, y * size.Y), radius), Palette.Paper.WithAlpha(0.22f));
        }

        pen.Fill(Outline.Path(FormattableString.Invariant($"M0 {size.Y - 120}Q{size.X * 0.25f} {size.Y - 170} {size.X * 0.5f} {size.Y - 130}T{size.X} {size.Y - 140}V{size.Y}H0Z")), Straw);
        for (var i = 0; i < 46; i++)
        {
            var (x, y, turn) = (size.X * i / 45, size.Y - 30 - (i * 53 % 80), i * 47 % 120 - 60f);
            using var _ = pen.Moved(new(x, y), turn);
            pen.Stroke(Outline.Path("M-26 0Q0 -7 26 0"), i % 2 == 0 ? DarkStraw : Palette.Cream, 6);
        }
    }
}
