/*
 * Draws the brush from fixed outlines: the shadow first, then handle, metal and white tip. Each
 * part is filled after the one it adjoins, so its edge lies on top where they meet.
 */
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Colouring.PaintBy;

/// <summary>A brush that is full of paint.</summary>
internal sealed class BrushPicture : HandTool
{
    private static readonly Colour Handle = Colour.Hex("#DDE2F0");
    private static readonly Colour Metal = Colour.Hex("#AEB7D0");

    protected override void Draw(Pen pen)
    {
        var handle = Outline.Path("M44 46L88 4A8 8 0 0 1 96 12L54 56Z");
        pen.Shadow(handle, 8, 5, Palette.Ink.WithAlpha(0.3f));
        pen.Fill(handle, Handle);
        pen.Fill(Outline.Path("M30 58L44 44L56 56L42 70Z"), Metal);
        pen.Fill(Outline.Path("M2 98Q0 70 28 56L44 72Q30 98 2 98Z"), Colour.White);
    }
}
