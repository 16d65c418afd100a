using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Colouring;

/// <summary>A tool in the child's hand, in the colour with which it paints. Its tip is the lower left corner.</summary>
internal abstract class HandTool : Drawing
{
    private const float Side = 200;
    private const float DrawnSide = 100;

    public override float Overhang => Shadow.InHand.Reach;

    /// <summary>In the world, with its tip at the parent's place.</summary>
    public Node Hold()
    {
        (Size, Order) = (new(Side), 9);
        return new Node("Picture", this) { LocalPosition = new(Side / 2 / Screen.PixelsPerUnit, Side / 2 / Screen.PixelsPerUnit, 0) };
    }

    /// <summary>On a square of 100. What is white takes the colour.</summary>
    protected abstract void Draw(Pen pen);

    protected sealed override void Draw(Pen pen, Vector2 size)
    {
        using var _ = pen.Moved(Vector2.Zero, scaleX: size.X / DrawnSide, scaleY: size.Y / DrawnSide);
        Draw(pen);
    }
}
