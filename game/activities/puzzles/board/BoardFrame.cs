/*
 * Draws the tray from back to front: shadow, dark lip, wood, then the groove around the board.
 * Everything lies outside the node's own size, which is why Overhang reports how far the drawing
 * reaches.
 */
using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles.Board;

/// <summary>The wooden tray around a board. Its size is that of the board.</summary>
public sealed class BoardFrame : Drawing
{
    public static readonly Colour Wood = Colour.Mix(Palette.Cream, Palette.TintPeach, 0.3f);
    public static readonly Colour DarkWood = Colour.Mix(Palette.TintPeach, Palette.SunInk, 0.3f);

    private const float Width = 30;
    private const float Groove = 6;
    private const float LipHeight = 12;

    public override float Overhang => Width + LipHeight + Shadow.Tile.Reach;

    protected override void Draw(Pen pen, Vector2 size)
    {
        var board = new Rect(0, 0, size.X, size.Y);
        var tray = Outline.Box(board.Grown(Width), Corner.Field);
        // As large as the tray but moved by LipHeight, from -30 to -18, so the tray painted over
        // it leaves a strip of 12 visible.
        var lip = Outline.Box(board.Grown(Width) with { Y = LipHeight - Width }, Corner.Field);
        Shadow.Tile.Draw(pen, lip);
        pen.Fill(lip, DarkWood);
        pen.Fill(tray, Wood);
        pen.Fill(Outline.Box(board.Grown(Groove), Groove * 2), Colour.Mix(Wood, DarkWood, 0.5f));
    }
}
