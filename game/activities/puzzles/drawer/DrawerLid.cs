using System.Numerics;
using App.Activities.Puzzles.Board;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles.Drawer;

/// <summary>The front of the closed drawer, of the same wood as the board's tray.</summary>
public sealed class DrawerLid : Drawing
{
    private const float Gap = 18;
    private const float KnobRadius = 13;

    // A piece of 60 x 60 with tabs above and on the right.
    private const string Piece =
        "M0 0H22C25 0 25 -3 24 -6C20 -12 23 -20 30 -20C37 -20 40 -12 36 -6C35 -3 35 0 38 0H60V22C60 25 63 25 66 24C72 20 80 23 80 30" +
        "C80 37 72 40 66 36C63 35 60 35 60 38V60H38C35 60 35 57 36 54C40 48 37 40 30 40C23 40 20 48 24 54C25 57 25 60 22 60H0V38" +
        "C0 35 3 35 6 36C12 40 20 37 20 30C20 23 12 20 6 24C3 25 0 25 0 22Z";

    protected override void Draw(Pen pen, Vector2 size)
    {
        var (dark, groove) = (BoardFrame.DarkWood, Colour.Mix(BoardFrame.Wood, BoardFrame.DarkWood, 0.4f));
        var all = new Rect(0, 0, size.X, size.Y);
        pen.Fill(Outline.Box(all), BoardFrame.Wood);
        pen.Stroke(Outline.Box(all.Grown(-Gap), Gap), groove, 4);
        pen.Fill(Outline.Circle(size / 2, size.X * 0.27f), Palette.Paper);
        using (pen.Moved((size / 2) - new Vector2(28, 36), degrees: 12))
        {
            var piece = Outline.Path(Piece);
            pen.Stroke(piece, Palette.Go, 6);
            pen.Fill(piece, Palette.Go);
        }

        foreach (var y in new[] { 0.2f, 0.8f })
        {
            var knob = new Vector2(size.X / 2, size.Y * y);
            pen.Fill(Outline.Circle(knob + new Vector2(0, 4), KnobRadius), dark);
            pen.Fill(Outline.Circle(knob, KnobRadius), Palette.Sun);
        }
    }
}
