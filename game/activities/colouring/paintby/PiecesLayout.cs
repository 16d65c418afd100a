using App.Activities;
using App.Colouring;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>Lays out the picture: its lines on a pale ground, and above them the things that are to be painted.</summary>
internal sealed class PiecesLayout : Component
{
    private readonly LoadedAssets _assets = new();

    public required PaintByModel Model { get; init; }

    public required Easel Easel { get; init; }

    /// <summary>The box that the picture has to fit.</summary>
    public required UiNode Area { get; init; }

    public async Task Init(LpPaintBy.GetPaintByContentResponse content, CancellationToken ct)
    {
        var pieces = content.Game.PaintingAreas;
        await _assets.LoadAll<Sprite>([content.Environment.BackgroundOutline, .. pieces.Select(static piece => piece.Image)], ct);
        var outline = Need(content.Environment.BackgroundOutline);
        Node.Children.Add(new Node("Lines", new SpriteRenderer { Sprite = outline }));
        foreach (var piece in pieces)
        {
            var renderer = new SpriteRenderer { Sprite = Need(piece.Image), Order = 5 };
            var view = new PaintPiece { Piece = piece, Paint = Model.GetColorByKey(piece.ColorKey), Renderer = renderer, Model = Model };
            Model.AddPaintPiece(view);
            Node.Children.Add(new Node(piece.Image, renderer, new SpriteCollider { Shown = renderer }, view));
        }

        (Node.Position, Node.Scale) = Easel.Fit(Area, outline.Bounds.Size);
        Easel.Size = outline.Size;
    }

    protected override void OnDestroy() => _assets.Release();

    private Sprite Need(string address) =>
        _assets.Get<Sprite>(address) ?? throw new ActivityContentException($"The picture '{address}' is missing.");
}
