using System.Numerics;
using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>What a running hamster has behind its head: a round back, a light belly and four short legs.</summary>
internal sealed class HamsterBody : Drawing
{
    private static readonly Colour Coat = Colour.Hex("#F3AD61");
    private static readonly Colour Shade = Colour.Hex("#E39A4C");
    private static readonly Colour Belly = Colour.Hex("#FFE6C6");
    private static readonly Colour Paw = Colour.Hex("#FF9C94");

    protected override void Draw(Pen pen, Vector2 size)
    {
        pen.Fill(Outline.Circle(new(18, 92), 18), Paw);
        foreach (var (x, isFar) in new[] { (58, true), (214, true), (96, false), (176, false) })
        {
            pen.Fill(Outline.Ellipse(new(x, 138, 44, 46)), isFar ? Shade : Coat);
            pen.Fill(Outline.Ellipse(new(x + 4, 166, 48, 20)), Paw);
        }

        var body = Outline.Ellipse(new(16, 0, 244, 168));
        pen.Fill(body, Coat);
        using var _ = pen.Inside(body);
        pen.Fill(Outline.Ellipse(new(56, 104, 190, 110)), Belly);
    }
}
