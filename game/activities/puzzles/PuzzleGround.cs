/*
 * Paints the puzzle's background: a gradient over the whole area, then four faint circles, which
 * may reach beyond its edges.
 */
using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles;

/// <summary>A calm sky with large soft bubbles.</summary>
internal sealed class PuzzleGround : Drawing
{
    private static readonly Colour Light = Colour.Mix(Palette.TintSky, Palette.Sky, 0.28f);
    private static readonly Colour Deep = Colour.Mix(Palette.TintSky, Palette.Sky, 0.62f);

    protected override void Draw(Pen pen, Vector2 size)
    {
        pen.Fill(Outline.Box(new(0, 0, size.X, size.Y)), Ink.Down(0, size.Y, Light, Deep));
        // Centres are shares of the size, radii are fixed. At a width of 1920 the second centre
        // lies at -38, so its circle reaches 182 into the picture.
        foreach (var (x, y, radius) in new[] { (0.59f, 0.06f, 320f), (-0.02f, 0.25f, 220f), (0.05f, 0.98f, 330f), (0.4f, 1.02f, 200f) })
        {
            pen.Fill(Outline.Circle(new(x * size.X, y * size.Y), radius), Palette.Paper.WithAlpha(0.12f));
        }
    }
}
