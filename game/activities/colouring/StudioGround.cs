using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Colouring;

/// <summary>A warm wall with a few blots of paint that somebody has left there.</summary>
internal sealed class StudioGround : Drawing
{
    private static readonly (float X, float Y, float Size, Colour Colour)[] Blots =
    [
        (0.02f, 0.94f, 190, Palette.TintPink), (0.985f, 0.06f, 170, Palette.TintSky), (0.1f, 0.02f, 110, Palette.TintLeaf),
        (0.86f, 1, 150, Palette.TintLilac), (0.5f, 1.02f, 130, Palette.TintMint),
    ];

    protected override void Draw(Pen pen, Vector2 size)
    {
        pen.Fill(Outline.Box(new(0, 0, size.X, size.Y)), Ink.Down(0, size.Y, Palette.Cream, Palette.TintPeach));
        foreach (var (x, y, blot, colour) in Blots)
        {
            var middle = new Vector2(x, y) * size;
            pen.Fill(Outline.Circle(middle, blot), colour.WithAlpha(0.7f));
            pen.Fill(Outline.Circle(middle + new Vector2(blot * 0.98f, -blot * 0.3f), blot * 0.26f), colour.WithAlpha(0.7f));
            pen.Fill(Outline.Circle(middle + new Vector2(-blot * 0.7f, -blot * 0.85f), blot * 0.18f), colour.WithAlpha(0.7f));
        }
    }
}
