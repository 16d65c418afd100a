using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A speech bubble that points down at what it speaks of. Its box is the bubble without the tip.</summary>
public sealed class Bubble : UiNode
{
    private const float Gap = 14;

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

    private sealed class Shape : Drawing
    {
        private const float TipWidth = 60;
        private const float TipHeight = 38;

        public override float Overhang => Shadow.Tile.Reach + TipHeight;

        protected override void Draw(IPen pen, Vector2 size)
        {
            var (middle, bottom) = (size.X / 2, size.Y);
            ReadOnlySpan<Vector2> tip =
                [new(middle - (TipWidth / 2), bottom - 1), new(middle + (TipWidth / 2), bottom - 1), new(middle, bottom + TipHeight)];
            var outline = Outline.Box(new(0, 0, size.X, size.Y), Corner.Bubble).Joined(Outline.Line(tip, closed: true));
            Shadow.Tile.Draw(pen, outline);
            pen.Fill(outline, Palette.Paper);
        }
    }
}
