using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame.Celebration;

/// <summary>The companion in a pale light of its own: its yellow scarf would be lost in the golden one.</summary>
public sealed class Spotlight : UiNode
{
    private const float Width = 1.7f;

    public Spotlight(UiNode hero) : base("Spotlight")
    {
        hero.Anchors = Anchors.Fill;
        Children.Add(new UiNode("Glow", new Glow()) { Anchors = new(new((1 - Width) / 2), new((1 + Width) / 2)) });
        Children.Add(hero);
    }

    private sealed class Glow : Drawing
    {
        public Glow() => TakesPointer = false;

        protected override void Draw(Pen pen, Vector2 size) =>
            pen.Fill(Outline.Circle(size / 2, size.X / 2), Ink.Round(size / 2, size.X / 2, Palette.Cream, Palette.Cream.WithAlpha(0.9f), Palette.Cream.WithAlpha(0)));
    }
}
