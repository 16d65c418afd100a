using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A star that was won, or the empty place of one.</summary>
public sealed class StarDrawing : Drawing
{
    private const string Shape = "M120 32L145 86L204 93L160 133L172 191L120 162L68 191L80 133L36 93L95 86Z";
    private const float Edge = 34;

    private static readonly Vector2 DrawnSize = new(240, 236);
    private static readonly Colour Light = Colour.Hex("#FFE071");
    private static readonly Colour Deep = Colour.Hex("#FFBE2E");
    private static readonly Colour Empty = Colour.Hex("#D5DDEF");
    private static readonly Colour EmptyLip = Colour.Hex("#B3BFDC");

    public StarDrawing() => TakesPointer = false;

    public bool IsOn
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    } = true;

    protected override void Draw(Pen pen, Vector2 size)
    {
        var scale = MathF.Min(size.X / DrawnSize.X, size.Y / DrawnSize.Y);
        using var _ = pen.Moved((size - (DrawnSize * scale)) / 2, scaleX: scale, scaleY: scale);
        var star = Outline.Path(Shape);
        using (pen.Moved(new(0, 10)))
        {
            Lay(pen, star, IsOn ? Palette.SunLip : EmptyLip);
        }

        Lay(pen, star, IsOn ? Ink.Down(15, 208, Light, Deep) : Empty);
        if (IsOn)
        {
            pen.Stroke(Outline.Path("M112 40L94 80"), Colour.White.WithAlpha(0.75f), 14);
            pen.Fill(Outline.Circle(new(78, 93), 7), Colour.White.WithAlpha(0.75f));
        }
    }

    private static void Lay(Pen pen, Outline star, Ink ink)
    {
        pen.Fill(star, ink);
        pen.Stroke(star, ink, Edge);
    }
}
