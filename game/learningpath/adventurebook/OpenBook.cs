/*
 * Paints the book from back to front: shadow, lip, cover, stacked sheets and the shaded fold.
 * Everything is derived from the size passed to Draw, so the drawing fits any book large enough
 * for its margins.
 */
using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.AdventureBook;

/// <summary>Cover, paper and the fold between the pages.</summary>
public sealed class OpenBook : Drawing
{
    /// <summary>Width of the cover that is seen around the paper.</summary>
    public const float Cover = 26;

    private const float Lip = 16;
    private const float Fold = 90;
    private const int Sheets = 3;
    private const float SheetHeight = 6;

    /// <summary>
    /// The shadow is painted beyond the node's own bounds, by as much as this tells.
    /// </summary>
    public override float Overhang => Shadow.Popup.Reach;

    protected override void Draw(Pen pen, Vector2 size)
    {
        // Shorter by the lip, so that the same box moved by Lip still ends within the size.
        var cover = new Rect(0, 0, size.X, size.Y - Lip);
        Shadow.Popup.Draw(pen, Outline.Box(cover with { Y = Lip }, Corner.Tile));
        pen.Fill(Outline.Box(cover with { Y = Lip }, Corner.Tile), Palette.BrandLip);
        pen.Fill(Outline.Box(cover, Corner.Tile), Palette.Brand);

        // At a height of 850 the cover is 834 and the paper runs from 18 to 790. The last sheet is
        // moved by 18 and ends at 808, which leaves 26, the cover's width.
        var paper = new Rect(Cover, Cover - 8, size.X - (2 * Cover), cover.Height - (2 * Cover) - (Sheets * SheetHeight) + 8);
        // Runs down to 0 so that the open page is painted last, over the others. Sheets 3, 2 and 1
        // mix in 0.7, 0.3 and 0.7 of the darker colour, which makes their edges distinguishable.
        for (var sheet = Sheets; sheet >= 0; sheet--)
        {
            var shade = sheet == 0 ? Palette.Cream : Colour.Mix(Palette.Cream, Palette.PaperLip, 0.3f + (sheet % 2 * 0.4f));
            pen.Fill(Outline.Box(paper with { Y = paper.Y + (sheet * SheetHeight) }, Corner.Card), shade);
        }

        var middle = size.X / 2;
        var (soft, none) = (Palette.Ink.WithAlpha(0.13f), Palette.Ink.WithAlpha(0));
        // Two gradients meet in the middle, where both are darkest, and fade out 90 to each side.
        pen.Fill(Outline.Box(paper with { X = middle - Fold, Width = Fold }), Ink.Line(new(middle - Fold, 0), new(middle, 0), none, soft));
        pen.Fill(Outline.Box(paper with { X = middle, Width = Fold }), Ink.Line(new(middle, 0), new(middle + Fold, 0), soft, none));
    }
}
