using System.Numerics;
using App.Activities.Puzzles.Board;
using App.Puzzles.Scripts.Gameplay;
using Zerin.Engine;

namespace App.Activities.Puzzles.Drawer;

/// <summary>How a piece looks in the drawer. Its node is its place in the column; tabs reach over that.</summary>
public sealed class DrawerPiece : Component
{
    private const float TakenAlpha = 0.2f;
    private const float MoveUpSeconds = 0.25f;

    public required DraggableData Data { get; init; }

    /// <summary>As large as the picture.</summary>
    public required UiNode Box { get; init; }

    public required Image Picture { get; init; }

    public required Image Shadow { get; init; }

    /// <summary>Its middle on the screen.</summary>
    public Vector2 Middle => Box.LocalToWorld(Vector2.Zero);

    /// <summary>The pixels of the screen that one pixel of its picture takes.</summary>
    public float Scale { get; private set; } = 1;

    public void Show(Sprite sprite, PieceLooks looks, float scale)
    {
        (Picture.Sprite, Shadow.Sprite, Scale) = (sprite, looks.ShadowOf(sprite), scale);
        ((UiNode)Shadow.Node).Size = new(2 * PieceLooks.Margin * scale); // It lies on a canvas, and reaches over the box.
        Box.Size = sprite.Size * scale;
        SetTaken(false);
    }

    /// <summary>While the finger holds it, only a trace of it stays behind.</summary>
    public void SetTaken(bool isTaken)
    {
        Picture.Alpha = isTaken ? TakenAlpha : 1;
        Shadow.Enabled = !isTaken;
    }

    /// <summary>Slides to its new place in the column instead of jumping there.</summary>
    public void ComeFrom(float distance)
    {
        Box.LocalPosition = new(0, distance, 0);
        Box.MoveLocalYTo(0, MoveUpSeconds);
    }
}
