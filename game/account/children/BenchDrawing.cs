using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>The wooden bench on which the children's pictures stand. Its box is the whole of it, legs included.</summary>
internal sealed class BenchDrawing : Drawing
{
    private const float SeatHeight = 56;
    private const float SeatDepth = 20;
    private const float LegWidth = 68;
    private const float LegInset = 106;
    private const float Radius = 28;

    private static readonly Colour Light = Colour.Hex("#F7C98F");
    private static readonly Colour Wood = Colour.Hex("#E8AC6C");
    private static readonly Colour Edge = Colour.Hex("#B9773F");
    private static readonly Colour Leg = Colour.Hex("#C98747");
    private static readonly Colour LegLight = Colour.Hex("#DB9A58");

    public BenchDrawing() => TakesPointer = false;

    public override float Overhang => 70;

    protected override void Draw(Pen pen, Vector2 size)
    {
        foreach (var x in new[] { LegInset, size.X - LegInset - LegWidth })
        {
            pen.Shadow(Outline.Ellipse(new(x - 56, size.Y - 22, 180, 36)), 0, 8, Palette.Ink.WithAlpha(0.3f));
            pen.Fill(Outline.Box(new(x, SeatHeight, LegWidth, size.Y - SeatHeight), 20), Leg);
            pen.Fill(Outline.Box(new(x, SeatHeight, LegWidth * 0.38f, size.Y - SeatHeight), 13), LegLight);
        }

        var edge = Outline.Box(new(0, SeatDepth, size.X, SeatHeight), Radius);
        pen.Shadow(edge, 22, 16, Palette.Ink.WithAlpha(0.2f));
        pen.Fill(edge, Edge);
        pen.Fill(Outline.Box(new(0, 0, size.X, SeatHeight), Radius), Ink.Down(0, SeatHeight, Light, Wood));
    }
}
