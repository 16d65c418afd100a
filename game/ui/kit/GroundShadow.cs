using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Lies under what stands on the ground: as wide as the thing, and a fifth as high.</summary>
public sealed class GroundShadow : Drawing
{
    private const float Strength = 0.26f;
    private const float BlurShare = 0.04f;

    public GroundShadow() => TakesPointer = false;

    public override float Overhang => 60;

    protected override void Draw(Pen pen, Vector2 size) =>
        pen.Shadow(Outline.Ellipse(new(0, 0, size.X, size.Y)), 0, size.X * BlurShare, Palette.Ink.WithAlpha(Strength));
}
