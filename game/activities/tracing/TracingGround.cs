using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Tracing;

/// <summary>A sky with a meadow: in the morning while one practises, with stars when it counts.</summary>
internal sealed class TracingGround : Drawing
{
    private static readonly (float X, float Y)[] Lights = [(0.08f, 0.3f), (0.2f, 0.08f), (0.34f, 0.2f), (0.5f, 0.07f), (0.66f, 0.17f), (0.8f, 0.08f), (0.93f, 0.28f), (0.05f, 0.62f), (0.95f, 0.58f)];

    public bool IsIntense
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    }

    protected override void Draw(Pen pen, Vector2 size)
    {
        var (high, low) = IsIntense ? (Colour.Hex("#5E56B8"), Colour.Hex("#C79BE0")) : (Colour.Hex("#7CCBF4"), Colour.Hex("#DDF4FB"));
        pen.Fill(Outline.Box(new(0, 0, size.X, size.Y)), Ink.Down(0, size.Y, high, low));
        foreach (var (x, y) in Lights)
        {
            var middle = new Vector2(x, y) * size;
            if (IsIntense)
            {
                pen.Fill(Outline.Circle(middle, 5), Palette.Paper.WithAlpha(0.9f));
                pen.Fill(Outline.Circle(middle, 14), Palette.Paper.WithAlpha(0.16f));
            }
            else
            {
                pen.Fill(Outline.Circle(middle, 70), Palette.Paper.WithAlpha(0.18f));
            }
        }

        var (far, near) = IsIntense ? (Colour.Hex("#8C7BD0"), Colour.Hex("#6F5FBE")) : (Colour.Hex("#BFE9A4"), Colour.Hex("#8FD872"));
        pen.Fill(Outline.Path(FormattableString.Invariant($"M0 {size.Y * 0.82f}Q{size.X * 0.25f} {size.Y * 0.74f} {size.X * 0.5f} {size.Y * 0.81f}T{size.X} {size.Y * 0.79f}V{size.Y}H0Z")), far);
        pen.Fill(Outline.Path(FormattableString.Invariant($"M0 {size.Y * 0.9f}Q{size.X * 0.3f} {size.Y * 0.85f} {size.X * 0.6f} {size.Y * 0.9f}T{size.X} {size.Y * 0.87f}V{size.Y}H0Z")), near);
    }
}
