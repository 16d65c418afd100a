using System.Numerics;
using Zerin.Engine;

namespace App.Loading;

/// <summary>A tree and a bush a period, standing on the lower edge.</summary>
internal sealed class Trees : Drawing
{
    private static readonly Colour Trunk = Colour.Hex("#9A6862");
    private static readonly Colour Leaves = Colour.Hex("#7ED67C");
    private static readonly Colour Shade = Colour.Hex("#54B965");

    public required float Period { get; init; }

    protected override void Draw(IPen pen, Vector2 size)
    {
        for (var x = 0f; x < size.X; x += Period)
        {
            using (pen.Moved(new(x + (Period * 0.3f), size.Y)))
            {
                pen.Stroke(Outline.Path("M0 6C-4 -50 4 -80 0 -120M0 -60Q30 -90 44 -130M0 -50Q-28 -80 -44 -116"), Trunk, 20);
                DrawCrown(pen, (-76, -150, 56), (-30, -206, 64), (40, -212, 66), (84, -152, 54), (4, -150, 66));
            }

            using (pen.Moved(new(x + (Period * 0.78f), size.Y)))
            {
                DrawCrown(pen, (-46, -34, 44), (8, -56, 54), (58, -30, 40));
            }
        }
    }

    /// <summary>Round clumps, lit from the upper left.</summary>
    private static void DrawCrown(IPen pen, params ReadOnlySpan<(float X, float Y, float Radius)> clumps)
    {
        var crown = Outline.Circle(new(clumps[0].X, clumps[0].Y), clumps[0].Radius);
        foreach (var (x, y, radius) in clumps[1..])
        {
            crown = crown.Joined(Outline.Circle(new(x, y), radius));
        }

        pen.Fill(crown, Shade);
        using var _ = pen.Inside(crown);
        foreach (var (x, y, radius) in clumps)
        {
            pen.Fill(Outline.Circle(new(x - 8, y - 12), radius * 0.92f), Leaves);
        }
    }
}
