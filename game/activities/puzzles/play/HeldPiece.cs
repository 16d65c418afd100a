using System.Numerics;
using Zerin.Engine;

namespace App.Activities.Puzzles.Play;

/// <summary>How a piece looks in the hand: nearer, a little turned, over a deep shadow.</summary>
public sealed class HeldPiece : Component
{
    public const float LiftedScale = 1.08f;
    public const float LiftedAngle = -5;

    private const float LiftSeconds = 0.16f;

    /// <summary>Grows and turns; the shadow and the piece lie in it.</summary>
    public required Node Body { get; init; }

    public required SpriteRenderer Renderer { get; init; }

    public required SpriteRenderer Shadow { get; init; }

    /// <summary>Comes up from the drawer, where it is smaller.</summary>
    public void Lift(float fromScale)
    {
        (Body.Scale, Body.Angle, Shadow.Node.LocalPosition) = (new(fromScale), 0, default);
        Body.ScaleTo(LiftedScale, LiftSeconds).Eased(Ease.BackOut, 1.4f);
        Body.TurnTo(LiftedAngle, LiftSeconds);
        Shadow.Node.MoveLocalYTo(-UI.Kit.Shadow.InHand.Offset / Screen.PixelsPerUnit, LiftSeconds);
    }

    public void Lower(float toScale, float seconds)
    {
        Body.ScaleTo(toScale, seconds);
        Body.TurnTo(0, seconds);
        Shadow.Node.MoveLocalTo(Vector3.Zero, seconds);
    }
}
