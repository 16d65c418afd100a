using System.Numerics;
using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>Follows the finger and paints what it touches.</summary>
internal sealed class PaintBrush : Component
{
    // In pixels of the screen: half a wheel, through whose spokes one sees the ground.
    private const int Reach = 60;
    private const int Ring = 10;
    private const int PlacesOnRing = 12;

    private static readonly Vector2[] Around =
    [
        .. from ring in Enumerable.Range(1, Reach / Ring)
           from place in Enumerable.Range(0, PlacesOnRing)
           select Vector2.Transform(new(ring * Ring, 0), Matrix3x2.CreateRotation(place * MathF.Tau / PlacesOnRing)),
    ];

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
            Model.LiftBrush();
            return;
        }

        Node.Position = Camera.Main.ScreenToWorld(Pointer.Position);
        if ((PieceAt(Pointer.Position) ?? (Pointer.WentDown ? FindNearest() : null)) is not { } piece)
        {
            return;
        }

        Pointer.Keep();
        if (piece.HasChanged || piece == _refused)
        {
            return;
        }

        if (!Model.IsOpen(piece.Piece.ColorKey))
        {
            Model.Reopen(piece);
        }

        if (piece.IsCorrectColor(Model.CurrentColorKey))
        {
            piece.SetColor(Renderer.Colour);
        }
        else
        {
            _refused = piece;
            piece.WrongColorSelected();
        }
    }

    private static PaintPiece? PieceAt(Vector2 place) => Pointer.ColliderAt(place)?.Node.Get<PaintPiece>();

    /// <summary>Whoever taps between the wheels of a bicycle means the bicycle.</summary>
    private static PaintPiece? FindNearest() =>
        Pointer.IsOverUi ? null : Around.Select(static away => PieceAt(Pointer.Position + away)).FirstOrDefault(static piece => piece is not null);

    private void Follow(PaintByData state) => Renderer.Colour = state.CurrentColor;
}
