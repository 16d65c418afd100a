using System.Numerics;
using Zerin.Engine;

namespace App.Loading;

/// <summary>The path under the character's feet, with stones and grass that show how fast it walks.</summary>
internal sealed class Way : Drawing
{
    private const float Edge = 12;

    private static readonly Colour Sand = Colour.Hex("#FFF1D0");
    private static readonly Colour SandEdge = Colour.Hex("#DDB877");
    private static readonly Colour Grass = Colour.Hex("#5DBB5A");

    public required float Period { get; init; }

    public override float Overhang => 60;

    protected override void Draw(IPen pen, Vector2 size)
    {
        pen.Fill(Outline.Box(new(0, Edge, size.X, size.Y - Edge)), SandEdge);
        pen.Fill(Outline.Box(new(0, 0, size.X, size.Y - Edge)), Sand);
        for (var x = 0f; x < size.X; x += Period)
        {
            foreach (var (at, y, radius) in (ReadOnlySpan<(float, float, float)>)[(0.1f, 34, 9), (0.36f, 74, 7), (0.55f, 26, 6), (0.82f, 62, 10)])
            {
                pen.Fill(Outline.Ellipse(new(x + (Period * at), y, radius * 2.4f, radius * 1.6f)), SandEdge.WithAlpha(0.45f));
            }

            foreach (var at in (ReadOnlySpan<float>)[0.22f, 0.68f])
            {
                using var _ = pen.Moved(new(x + (Period * at), -6));
                pen.Stroke(Outline.Path("M0 0Q-4 -22 -16 -34M0 0Q0 -26 2 -46M0 0Q6 -20 20 -32"), Grass, 9);
            }
        }
    }
}
