using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>Follows the finger and paints what it touches.</summary>
internal sealed class PaintBrush : Component
{
    private PaintPiece? _refused;

    public required PaintByModel Model { get; init; }

    public required Renderer Renderer { get; init; }

    /// <summary>Nothing is painted while something lies over the picture.</summary>
    public bool IsOperable { get; set; }

    protected override void OnCreate() => Model.AddListener(Follow);

    protected override void OnDestroy() => Model.RemoveListener(Follow);

    protected override void OnUpdate()
    {
        Renderer.Node.Active = IsOperable && Pointer.IsHeld;
        if (!Renderer.Node.Active)
        {
            _refused = null;
            return;
        }

        Node.Position = Camera.Main.ScreenToWorld(Pointer.Position);
        if (Pointer.ColliderAt(Pointer.Position)?.Node.Get<PaintPiece>() is not { } piece)
        {
            return;
        }

        Pointer.Keep();
        if (piece.HasChanged)
        {
            return;
        }

        if (piece.IsCorrectColor(Model.CurrentColorKey))
        {
            piece.SetColor(Renderer.Colour);
        }
        else if (piece != _refused)
        {
            _refused = piece;
            piece.WrongColorSelected();
        }
    }

    private void Follow(PaintByData state) => Renderer.Colour = state.CurrentColor;
}
