using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A speech bubble that points down at what it speaks of. Its box is the bubble without the tip.</summary>
public sealed class Bubble : UiNode
{
    private const float Gap = 14;
    private const float TipHeight = 42;

    public Bubble(string name, Vector2 size) : base(name, new CanvasGroup(), new Shape())
    {
        Size = size;

        // Pops out of its tip.
        Pivot = new(0.5f, 0);
        Content = new UiNode("Content", new Clip { Radius = Corner.Bubble - Gap }, new Plate { Radius = Corner.Bubble - Gap, Fill = Palette.TintSky })
            .Inset(Gap, Gap, Gap, Gap);
        Children.Add(Content);
    }

    /// <summary>Holds the picture, and cuts off what stands over.</summary>
    public UiNode Content { get; }

    /// <summary>Draws only the bubble.</summary>
    /// <param name="size">Without the tip.</param>
    /// <param name="tip">Distance of the tip from the left edge.</param>
    public static void Draw(Pen pen, Vector2 size, float tip)
    {
        var outline = Outline.Box(new(0, 0, size.X, size.Y), Corner.Bubble).Joined(Outline.Path(FormattableString.Invariant(
            $"M{tip - 34} {size.Y - 6}H{tip + 34}L{tip + 6} {size.Y + 34}Q{tip} {size.Y + TipHeight} {tip - 6} {size.Y + 34}Z")));
        Shadow.Tile.Draw(pen, outline);
        pen.Fill(outline, Palette.Paper);
    }

    private sealed class Shape : Drawing
    {
        public override float Overhang => Shadow.Tile.Reach + TipHeight;

        protected override void Draw(Pen pen, Vector2 size) => Bubble.Draw(pen, size, size.X / 2);
    }
}
