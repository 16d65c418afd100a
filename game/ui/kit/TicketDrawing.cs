using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

public sealed class TicketDrawing : Drawing
{
    private const float Missing = 0.35f;

    private static readonly Vector2 DrawnSize = new(120, 88);
    private static readonly Colour Seam = Colour.Hex("#F2A91C");
    private static readonly Vector2 NextBelow = new(0, 12);

    public TicketDrawing() => TakesPointer = false;

    /// <summary>Ten tickets, one on the other.</summary>
    public bool IsPile { get; init; }

    /// <summary>How much of it is there already, from the left; the rest is pale.</summary>
    public float Share { get; init; } = 1;

    protected override void Draw(Pen pen, Vector2 size)
    {
        if (Share < 1)
        {
            using var pale = pen.Layer(Missing);
            DrawWhole(pen, size);
        }

        using var there = Share < 1 ? pen.Inside(Outline.Box(new(0, 0, size.X * Share, size.Y))) : null;
        DrawWhole(pen, size);
    }

    private void DrawWhole(Pen pen, Vector2 size)
    {
        var below = IsPile ? 2 : 0;
        var drawn = DrawnSize + (below * NextBelow);
        var scale = MathF.Min(size.X / drawn.X, size.Y / drawn.Y);
        using var _ = pen.Moved((size - (drawn * scale)) / 2, scaleX: scale, scaleY: scale);
        for (; below >= 0; below--)
        {
            using var lower = pen.Moved(below * NextBelow);
            pen.Fill(Outline.Path("M14 14h92a10 10 0 0 1 10 10v10a12 12 0 0 0 0 24v12a10 10 0 0 1-10 10H14A10 10 0 0 1 4 70V58a12 12 0 0 0 0-24V24a10 10 0 0 1 10-10z"), Palette.SunLip);
            pen.Fill(Outline.Path("M14 8h92a10 10 0 0 1 10 10v12a12 12 0 0 0 0 24v10a10 10 0 0 1-10 10H14A10 10 0 0 1 4 64V54a12 12 0 0 0 0-24V18A10 10 0 0 1 14 8z"), Palette.Sun);
        }

        pen.Stroke(Outline.Path("M26 22v8M26 38v8M26 54v8M94 22v8M94 38v8M94 54v8"), Seam, 5);
        if (IsPile)
        {
            pen.Text("10", Fonts.Title, 54, new(60, 41), Palette.Ink);
        }
        else
        {
            pen.Fill(Outline.Path("M60 19l6.9 14 15.5 2.3-11.2 10.9 2.6 15.4L60 54.3l-13.8 7.3 2.6-15.4-11.2-10.9L53.1 33z"), Palette.Paper);
        }
    }
}
